import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {ExpandableSection} from '@/design/lists/ExpandableSection'
import {kitBlack, kitNavy, kitNavyText, kitWhite, withOpacity} from '@/design/palette'
import {buildTextStyle, mediumTextStyle} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {launchURL} from '@/platform/launchURL'
import {logHomeSelection} from '../walletEvents'
import {wallet} from '../WalletStore'
import {HomeHeading} from './HomeHeading'

type Entry = {question: string; answer: string; more?: {event: string; path: string}}

const entries: Entry[] = [
  {
    question: '¿Qué es Orvel Pay?',
    answer:
      'Es una cuenta digital 100% gratuita que te permite manejar tu dinero de manera fácil y segura. Compra en todos los comercios con tu tarjeta digital y física ¡Es gratis! Conoce más de Orvel Pay',
    more: {event: 'Conoce más de Orvel Pay acá', path: '/orvelpay/'},
  },
  {
    question: ' ¿Qué es la tarjeta Orvel Pay?',
    answer:
      'Es una tarjeta prepago que permite comprar en todos los comercios de Chile y el mundo. Puedes obtener tu tarjeta digital gratis desde tu app Orvel y también comprar tu tarjeta física en tiendas Tindra y Lumba Orvel.',
  },
  {
    question: '¿Puedo transferir con Orvel Pay?',
    answer:
      '¡Sí! Puedes transferir sin costos desde o hacia tu cuenta Orvel Pay. Encuentra tu cuenta en el botón “Abonar”. Para transferencias a otros bancos, tienes un límite de $5.000.000 diarios.',
  },
  {
    question: '¿Puedo recibir mi sueldo en Orvel Pay?',
    answer: 'Sí. Sólo debes compartir tu número de cuenta con tu empleador y esperar a tu fecha de pago.',
  },
]

const helpCentre = {
  event: '¿Tienes otras dudas? Resuélvelas acá.',
  path: '/centro-de-ayuda/preguntas-frecuentes/personas/orvel_pay',
}

export const WalletFaqSection = observer(function WalletFaqSection() {
  const text = buildTextStyle({color: withOpacity(kitBlack, 0.6), size: 13})
  const question = mediumTextStyle(kitNavyText)
  const shown = wallet().home ? entries : []
  return (
    <View style={styles.section}>
      <HomeHeading text="Preguntas frecuentes" />
      <View style={styles.box}>
        {shown.map((entry, index) => (
          <View key={entry.question} style={index < shown.length - 1 && styles.divided}>
            <ExpandableSection
              title={<Text style={question}>{entry.question}</Text>}
              childrenPadding={styles.answer}
              hasLines={false}
            >
              <Text style={text}>
                {entry.answer}
                {entry.more && <Here {...entry.more} />}
              </Text>
            </ExpandableSection>
          </View>
        ))}
      </View>
      <Text style={[text, styles.more]}>
        ¿Tienes otras dudas? Resuélvelas
        <Here {...helpCentre} />
      </Text>
    </View>
  )
})

/** A link to a page of the company's website, which ends a sentence. */
function Here({event, path}: {event: string; path: string}) {
  const open = () => {
    logHomeSelection(event)
    void launchURL(AppConfig.endpoints.websiteUrl + path, 'externalApplication')
  }
  return <InlineLink text={' acá.'} onPress={open} />
}

const styles = StyleSheet.create({
  section: {rowGap: 15},
  box: {
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderWidth: 1,
    borderColor: withOpacity(kitNavy, 0.1),
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  divided: {borderBottomWidth: 1, borderColor: withOpacity(kitNavy, 0.1)},
  answer: {paddingRight: 20, paddingBottom: 15},
  more: {paddingVertical: 14},
})
