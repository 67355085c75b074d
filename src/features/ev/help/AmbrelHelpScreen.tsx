import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {QuestionList} from '@/design/lists/QuestionList'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {callSupport} from '@/network/support'
import {questions} from './questions'

export function AmbrelHelpScreen() {
  return (
    <Screen contentStyle={styles.content}>
      <View style={styles.head}>
        <Picture name="help_center_woman.svg" width={128} height={96} />
        <Heading size={20}>¿Necesitas ayuda?</Heading>
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          Contáctanos y te ayudaremos a resolver todas tus preguntas lo más pronto posible
        </Text>
        <Tap onPress={callSupport} reach={0} style={styles.call}>
          <Picture name="calling_phone.svg" width={28} height={28} color={kitBlue} />
          <Text style={bodyTextStyle14(kitNavyText)}>Llamar</Text>
        </Tap>
      </View>
      <Heading size={14}>Preguntas frecuentes</Heading>
      <View>
        {questions.map(entry => (
          <Question key={entry.question} {...entry} />
        ))}
      </View>
    </Screen>
  )
}

/** Each question opens and closes independently. */
function Question(entry: (typeof questions)[number]) {
  const [open, setOpen] = useState('')
  return <QuestionList questions={[entry]} open={open} onOpen={setOpen} />
}

const styles = StyleSheet.create({
  content: {rowGap: 12},
  head: {alignItems: 'center', rowGap: 12, marginBottom: 24},
  centred: {textAlign: 'center'},
  call: {
    alignItems: 'center',
    rowGap: 6,
    paddingVertical: 14,
    paddingHorizontal: 40,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
})
