import {coverPage} from '@/design/loading/coverPage'
import {pay} from '@/session/payments/payment'
import {paymentInWords} from '@/session/payments/words'
import {PaymentWaiting} from '@/features/payments'
import {requestPinFromUser} from '@/features/pin'
import {leaveClosedWallet} from '../accountStates/leaveClosedWallet'
import type {WalletMovement} from '../walletData'
import {returnToWalletHome, wallet} from '../WalletStore'
import {outflowAdapter, outflows, type OutflowOrder, type OutflowRefusal} from './outflowAdapter'
import {tellItTakesLong} from './tellItTakesLong'
import {newOperationId, operationTime} from './walletAdapter'

export type WalletOutflow = OutflowOrder & {
  /** Who gets the money. */
  what: string
  /** With what it is paid, where that can be chosen. */
  words?: string
  /** Somebody waits for the money outside the wallet: after a long wait they stay where they are. */
  staysHere?: boolean
}

export type OutflowOutcome =
  | {kind: 'done'; movement: WalletMovement}
  /** Nothing has moved. */
  | {kind: 'refused'; refusal: OutflowRefusal}
  /** The person has left, or has been told all there is to say: there is nothing to do. */
  | {kind: 'over'}

/** Moves money with the person's PIN, and waits until the wallet has told the end of it. */
export async function executeWalletOutflow(outflow: WalletOutflow): Promise<OutflowOutcome> {
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return {kind: 'over'}
  const {what, words, staysHere, data, ...order} = outflow
  const {operation, pesos} = order
  const move = async () => {
    const outcome = await pay(outflowAdapter, {
      what: `${outflows}${operation}:${what}`,
      id: newOperationId(),
      order: {...order, data: {monto: pesos, transaccionFecha: operationTime(), ...data}},
      total: pesos,
      words: paymentInWords(pesos, words),
      price: 'fixed',
      pin,
    })
    // What is unclear may have moved the money too.
    if (outcome.kind !== 'refused') void wallet().refresh()
    return outcome
  }
  const ended = await coverPage(
    () => <PaymentWaiting title="Estamos procesando tu operación" text="Por favor, no salgas de la app." />,
    move,
  )
  if (!ended) return {kind: 'over'}
  const {outcome} = ended
  if (outcome.kind === 'paid') return {kind: 'done', movement: outcome.receipt}
  if (outcome.kind === 'earlier') {
    // Who wants another amount can go on with it.
    if (outcome.total === pesos && !staysHere) returnToWalletHome()
  } else if (outcome.kind === 'running') {
    await tellItTakesLong()
    if (!staysHere) returnToWalletHome()
  } else if (outcome.kind === 'refused') {
    if (outcome.refusal !== 'closed') return {kind: 'refused', refusal: outcome.refusal}
    await leaveClosedWallet()
  }
  return {kind: 'over'}
}
