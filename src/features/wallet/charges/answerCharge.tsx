/*
 * Carries out the user's decision on an open charge: cancel their own, or reject or pay one they
 * received. Cancelling and rejecting first ask for a confirmation or a reason and then share
 * `change`, which asks for the PIN, sends the new state and handles the answer. Paying goes
 * through a wallet payment instead and ends with a receipt.
 */
import {StyleSheet, Text} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {isSignedOutOrCancelled, tellUnknown} from '@/network/change'
import {pesos} from '@/values/thousands'
import {requestPinFromUser} from '@/features/pin'
import {showOperationFailed} from '../accountStates/failurePages'
import type {WalletMessage} from './messages/messagesApi'
import {showReceipt} from '../movements/showReceipt'
import {payInsideWallet} from '../transfers/transferToWallet'
import {returnToWalletHome} from '../WalletStore'
import {changeCharge, isChargeOver} from './chargesApi'
import {returnToPayAndCharge} from './openCharges'

/* Functions for the options of an open charge. Each returns whether the charge may have changed. */

export async function annulCharge({mensajeId, mensajeMonto}: WalletMessage, name: string): Promise<boolean> {
  const choice = await showConfirm({
    title: 'Anular cobro',
    message: `¿Quieres anular el cobro a ${name} por ${pesos(mensajeMonto)}?`,
    primaryLabel: 'Anular',
    secondaryLabel: 'Cancelar',
  })
  const failure = 'Tuvimos un problema al anular tu cobro, inténtalo nuevamente'
  // Any choice but "primary" returns false here, before a PIN is requested. The reaction is empty,
  // since only a rejection carries a reason.
  return choice === 'primary' && change(mensajeId, 'ELIMINADA', '', [failure, failure])
}

export async function rejectCharge({mensajeId}: WalletMessage): Promise<boolean> {
  // Closing the sheet answers without a reason, and then nothing is sent.
  const reason = await ask<string>(answer => <RejectReasonSheet onAnswer={answer} />, 'sheet').answered
  return (
    !!reason &&
    change(mensajeId, 'RECHAZADA', reason, [
      'Tuvimos un problema al rechazar tu cobro, inténtalo nuevamente',
      'Tuvimos un problema al rechazar el cobro, inténtalo nuevamente',
    ])
  )
}

/**
 * Fallback texts for when the answer has no message and the charge is not known to be over: one
 * for the first attempt, one for the retries.
 */
type Failures = [first: string, later: string]

async function change(
  id: string,
  state: 'ELIMINADA' | 'RECHAZADA',
  reaction: string,
  [failure, later]: Failures,
): Promise<boolean> {
  // Also asked on a retry, which runs this function from the start.
  if ((await requestPinFromUser()).pinStatus !== 'valid') return false
  const answer = await changeCharge(id, state, reaction)
  if (answer.kind === 'answer') return true
  if (answer.kind === 'lost') {
    await tellUnknown(answer, {
      whether: `el cobro quedó ${state === 'ELIMINADA' ? 'anulado' : 'rechazado'}`,
      next: 'Actualiza tus cobros.',
    })
    // The outcome is still unknown at this point, so it counts as a possible change.
    return true
  }
  if (isSignedOutOrCancelled(answer)) return false
  // The other user may have paid, rejected or cancelled the charge meanwhile.
  const isOver = isChargeOver(id)
  // For a charge that is over, the primary button is "Salir", so "primary" then means leaving. The
  // retry below therefore checks `isOver` as well.
  const choice = await showOperationFailed({
    title: 'Algo salió mal 😲',
    message: answer.message || (isOver ? 'Este cobro ya no está pendiente.' : failure),
    ...(isOver ? {primaryLabel: 'Salir'} : {primaryLabel: 'Reintentar', secondaryLabel: 'Salir'}),
  })
  // Passes `later` twice, so that the third and further attempts show it too. The retry's own
  // result is dropped: after this refusal the state is in doubt even if the user then cancels at
  // the PIN.
  if (choice === 'primary' && !isOver) await change(id, state, reaction, [later, later])
  return true
}

/** Pays a charge that the user has received. */
export async function payReceivedCharge(charge: WalletMessage): Promise<boolean> {
  const {mensajeId, mensajeMonto, telefonoMovimiento: phone} = charge
  const outcome = await payInsideWallet({
    type: 'payToPerson',
    what: mensajeId,
    pesos: mensajeMonto,
    prompt: `Autoriza el pago de ${pesos(mensajeMonto)}`,
    data: {aliasTelefono: phone, telefonoUsuario: phone, mensajeId, comentario: '', transaccionSubTipo: 'COBRO'},
  })
  // A refusal may mean that the charge was cancelled meanwhile.
  if (outcome.kind !== 'done') return outcome.kind === 'refused'
  const way = await showReceipt({
    headline: 'Monto pagado',
    label: 'Ver movimientos',
    movement: outcome.movement,
    isMailed: false,
  })
  // "other" leads to the payments and charges page and any other way to the wallet's home. An
  // empty one leaves navigation alone.
  if (way === 'other') returnToPayAndCharge()
  else if (way) returnToWalletHome()
  return true
}

/**
 * The chosen text is sent as it stands, emoji included, so an edit changes the request and not
 * only the sheet. The texts are also the React keys and must differ.
 */
const reasons = ['😞  ¡El monto es incorrecto!', '😒  Esto lo pagué antes', '😵  No recuerdo esto', '😶  Sin motivo']

const RejectReasonSheet = ({onAnswer}: {onAnswer: (reason?: string) => void}) => (
  <Sheet onClose={onAnswer} style={styles.sheet}>
    <SheetHeader title="Motivo del rechazo" icon="lib/assets/arrow_down.png" />
    {reasons.map(reason => (
      <Tap key={reason} onPress={() => onAnswer(reason)} reach={0} style={styles.reason}>
        <Text style={bodyTextStyle14(kitNavyText)}>{reason}</Text>
      </Tap>
    ))}
  </Sheet>
)

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 12},
  reason: {
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
})
