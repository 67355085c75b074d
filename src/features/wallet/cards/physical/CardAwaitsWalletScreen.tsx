/*
 * Tells a user without a wallet that the scanned card needs one, and starts its activation. The
 * scanned code arrives as a route parameter and is handed to the shared `cardAssignment()` only
 * inside the callback given to `openInWallet`. From there the usual linking page takes over,
 * marked as belonging to a new account.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, captionTextStyle12, titleTextStyle16} from '@/design/text'
import {openInWallet} from '../../openWallet'
import {logCardButton} from '../cardEvents'
import {cardAssignment} from './CardAssignment'

/** Offers a wallet to a user who has scanned a physical card. */
export function CardAwaitsWalletScreen({route: {params}}: {route: {params: {code: string}}}) {
  const start = () => {
    // Closed before the wallet flow begins, so that this page doesn't stay below the ones that
    // follow.
    closeRoute()
    logCardButton('oPay_boton_comenzar_cuentaNoInscrita')
    return openInWallet(() => {
      // `begin` has to come before the route opens: it resets the step to the terms, and otherwise
      // the page could show the state of an earlier card. The `true` changes the texts of the
      // terms page and is passed on when the PIN page replaces the waiting page.
      cardAssignment().begin(params.code, true)
      openRoute('/orvelpay/tarjetas/activar')
    })
  }
  return (
    <Screen
      hasCross
      bottom={<OrvelButton label="Activar Orvel Pay" wide onPressed={start} />}
      contentStyle={styles.content}
    >
      <Picture name="activar_TF_con_orvel_pay.svg" width={220} height={176} />
      <Heading size={24} style={styles.text}>
        Tu tarjeta te espera
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        Para usar tarjeta física, primero necesitas activar tu cuenta Orvel Pay
      </Text>
      <View style={styles.steps}>
        <Step
          isNext
          title="Activa tu cuenta Orvel Pay"
          text="Con ella podrás mantener saldo disponible para tus compras."
        />
        <Step title="Activa Tarjeta física" text="Crea tu clave y ¡listo!" />
      </View>
    </Screen>
  )
}

/**
 * The next step gets a ring with a dot and a line down to the step below; a later one gets a plain
 * disc and no line.
 */
const Step = ({isNext = false, title, text}: {isNext?: boolean; title: string; text: string}) => (
  <View style={styles.step}>
    <View style={styles.track}>
      <View style={[styles.mark, isNext && styles.nextMark]}>{isNext && <View style={styles.dot} />}</View>
      {isNext && <View style={styles.line} />}
    </View>
    <View style={styles.texts}>
      <Text style={titleTextStyle16(kitNavyText)}>{title}</Text>
      <Text style={captionTextStyle12(kitGreyText)}>{text}</Text>
    </View>
  </View>
)

/**
 * Both marks share a centre 12 points from the top: the ring is 24 high, and the disc adds a
 * margin of 3 to its radius of 9. The line fills the rest of the row, including the bottom padding
 * of the texts, and so reaches the next step.
 */
const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 8},
  text: {textAlign: 'center'},
  steps: {alignSelf: 'stretch', marginTop: 24},
  step: {flexDirection: 'row', columnGap: 16},
  track: {width: 24, alignItems: 'center'},
  mark: {width: 18, height: 18, marginTop: 3, borderRadius: 9, backgroundColor: kitOptionBorder},
  nextMark: {
    width: 24,
    height: 24,
    marginTop: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: kitBlue,
    borderRadius: 12,
    backgroundColor: 'transparent',
  },
  dot: {width: 10, height: 10, borderRadius: 5, backgroundColor: kitBlue},
  line: {flex: 1, width: 2, minHeight: 36, backgroundColor: kitOptionBorder},
  texts: {flex: 1, rowGap: 4, paddingBottom: 20},
})
