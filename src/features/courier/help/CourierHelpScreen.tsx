/*
 * Shows the courier's help page: a way into the WhatsApp chat, the frequent questions and links to
 * the two policy pages. The questions come from `questions`, and this screen keeps track of which
 * one is open. Opening a question or a policy page is logged here, whereas
 * `openCourierSupportChat` logs its own taps, so the icon and the button share one handler.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {QuestionList} from '@/design/lists/QuestionList'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {tagCourierButton} from '../courierEvents'
import {courierPages} from '../courierPages'
import {openCourierSupportChat} from './openCourierSupportChat'
import {questions} from './questions'

export function CourierHelpScreen() {
  // Holds the text of the open question, or an empty text when all are closed. One value means
  // that opening a question closes the one before, and that no two questions may have the same
  // text.
  const [reading, setReading] = useState('')
  // Also runs with an empty text when a question is closed. That updates the state but logs
  // nothing, so the event counts openings alone.
  const open = (question: string) => {
    setReading(question)
    if (question) AmplitudService.logEvent('aperturaPreguntaFrecuenteNimbo', {pregunta: question})
  }
  const grey = bodyTextStyle14(kitGreyText)
  return (
    <Screen>
      <View style={styles.chat}>
        <Tap onPress={openCourierSupportChat} label="WhatsApp">
          <Picture name="icon_whats_app.svg" size={48} />
        </Tap>
        <Heading size={20}>¿Necesitas ayuda?</Heading>
        <Text style={[grey, styles.centred]}>
          Escríbenos y te ayudaremos a resolver todas tus preguntas lo más pronto posible
        </Text>
        <OrvelButton label="Ir a WhatsApp" wide onPressed={openCourierSupportChat} />
      </View>
      <Heading size={16} style={styles.heading}>
        Preguntas frecuentes
      </Heading>
      <Text style={grey}>Seguimiento de envíos</Text>
      <QuestionList questions={questions()} open={reading} onOpen={open} />
      <Text style={[grey, styles.heading]}>Políticas y condiciones de uso</Text>
      <View style={styles.pages}>
        <PageRow
          label="Términos y condiciones Nimbo Express"
          icon="icon_shield_done.svg"
          tag="nimExpEnv_boton_termyCond"
          link={courierPages.terms}
        />
        <PageRow
          label="Política de privacidad Nimbo Express"
          icon="icon_lock.svg"
          tag="nimExpEnv_boton_politicaPrivacidad"
          link={courierPages.privacy}
        />
      </View>
    </Screen>
  )
}

/**
 * A row that logs its tag and then opens its page. The tag is passed in because the analytics name
 * cannot be derived from the label.
 */
function PageRow({label, icon, tag, link}: {label: string; icon: string; tag: string; link: string}) {
  const open = () => {
    tagCourierButton(tag)
    return launchURL(link)
  }
  return (
    <Tap role="link" onPress={open} reach={0} style={styles.page}>
      <Picture name={icon} size={16} />
      <Text style={[bodyTextStyle14(kitNavyText), styles.label]}>{label}</Text>
      <Picture name="icon_chevron_right.svg" size={16} />
    </Tap>
  )
}

/**
 * `label` takes the free width of a row, which keeps the chevron at the right edge even when the
 * text is short.
 */
const styles = StyleSheet.create({
  chat: {alignItems: 'center', rowGap: 12},
  centred: {textAlign: 'center', marginBottom: 8},
  heading: {marginTop: 40, marginBottom: 16},
  pages: {rowGap: 16},
  page: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
  },
  label: {flex: 1},
})
