/*
 * Sends the charge of a draft to the contacts and leads the user to the page that fits the
 * outcome. The PIN check comes first, then the request behind a waiting indicator, then the
 * branches for the outcomes. Only a sent charge gets as far as the success events, the reload of
 * the messages and the confirmation page. That page is asked like a question: its buttons and the
 * back action give one answer, which decides where the user goes next.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {showWaiting} from '@/design/waiting'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {pesos as inPesos} from '@/values/thousands'
import {requestPinIfExpired} from '@/features/pin'
import {showOperationFailed} from '../accountStates/failurePages'
import {walletMessages} from './messages/MessagesStore'
import {tellItTakesLong} from '../operations/tellItTakesLong'
import {returnToWalletHome} from '../WalletStore'
import type {Share} from './chargeAmount'
import type {ChargeDraft} from './ChargeDraft'
import {sendCharges} from './chargesApi'
import {returnToPayAndCharge} from './openCharges'

/** Charges the contacts of the draft. */
export async function createChargeRequest({pesos, shares, message, includesMe}: ChargeDraft): Promise<void> {
  // The user's own share is not sent, but the confirmation page still lists it. With shares for
  // the user and two contacts, two are sent and `n_contactos` is 2.
  const others = shares.filter(({isMe}) => !isMe)
  // Any other PIN status ends here before a request is made, and the user stays where they were.
  if ((await requestPinIfExpired()).pinStatus !== 'valid') return
  const stopWaiting = showWaiting()
  // `finally` removes the waiting indicator even when the request throws; the error still reaches
  // the caller.
  const outcome = await sendCharges({shares: others, comment: message}).finally(stopWaiting)
  // The draft stays open below.
  if (outcome === 'notSent') return
  if (outcome === 'told') return returnToWalletHome()
  if (outcome !== 'sent') {
    // The text outcomes must be ruled out before this line, because `in` throws a TypeError on a
    // string.
    if ('kind' in outcome) {
      await tellItTakesLong(outcome)
      return
    }
    firebaseGenericTag('billetera_cobrar_nok')
    const choice = await showOperationFailed({
      title: 'Algo salió mal 😲',
      message: outcome.complaint,
      primaryLabel: 'Reintentar',
      secondaryLabel: 'Salir',
    })
    // "Reintentar" returns to the draft below, where the user can change it.
    if (choice === 'secondary') returnToWalletHome()
    return
  }
  AmplitudService.logEvent('confirmarCobroP2P', {
    monto: pesos,
    n_contactos: others.length,
    se_incluye_cobro: includesMe,
    respuesta_cobro_P2P: 'OK',
  })
  firebaseGenericTag('billetera_cobrar_ok')
  // Not awaited, so the confirmation page does not have to wait for the messages.
  void walletMessages().load()
  // Execution pauses here until the page calls `onAnswer`.
  const way = await ask<'movements' | 'home'>(
    answer => <ChargeSentPage pesos={pesos} shares={shares} message={message} onAnswer={answer} />,
    'page',
  ).answered
  if (way === 'home') returnToWalletHome()
  if (way === 'movements') returnToPayAndCharge()
}

/**
 * `shares` are all shares of the draft, including the user's own, unlike the list that was sent.
 */
type ChargeSentPageProps = {
  pesos: number
  shares: Share[]
  message: string
  onAnswer: (way: 'movements' | 'home') => void
}

/**
 * Back counts as 'home', so it does not lead to the draft that has already been sent. The phone
 * number is the key of a row, so it must be unique among the shares.
 */
const ChargeSentPage = ({pesos, shares, message, onAnswer}: ChargeSentPageProps) => (
  <Screen
    hasBack={false}
    onBack={() => onAnswer('home')}
    bottom={
      <View style={styles.buttons}>
        <OrvelButton
          label="Ver movimientos"
          wide
          style={OrvelButtonStyle.outlined}
          onPressed={() => onAnswer('movements')}
        />
        <OrvelButton label="Volver al inicio" wide onPressed={() => onAnswer('home')} />
      </View>
    }
  >
    <View style={styles.top}>
      <Picture name="lib/assets/state_success.png" width={48} height={48} />
      <Heading size={24} style={styles.centred}>
        {`Hiciste un cobro por \n ${inPesos(pesos)} 🙌 `}
      </Heading>
    </View>
    <Heading size={14} weight={400} color={kitGreyText}>
      Contactos
    </Heading>
    {shares.map(({name, phone, isMe, pesos: share}) => (
      <View key={phone} style={styles.row}>
        <Text style={[mediumTextStyle(kitNavyText), styles.name]}>{isMe ? `${name} (Tú)` : name}</Text>
        <Text style={bodyTextStyle14(kitNavyText)}>{inPesos(share)}</Text>
      </View>
    ))}
    {!!message && (
      <View style={styles.reason}>
        <Heading size={14} weight={400} color={kitGreyText}>
          Motivo del cobro
        </Heading>
        <Text style={bodyTextStyle14(kitNavyText)}>{`“${message}”`}</Text>
      </View>
    )}
  </Screen>
)

/**
 * `name` takes the width that the amount leaves free, which keeps the amounts at the right edge.
 */
const styles = StyleSheet.create({
  buttons: {rowGap: 12},
  top: {alignItems: 'center', rowGap: 16, paddingTop: 64, paddingBottom: 32},
  centred: {textAlign: 'center'},
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  name: {flex: 1},
  reason: {marginTop: 20, rowGap: 6},
})
