import {coverPage} from '@/design/loading/coverPage'
import {pageInFront} from '@/design/pageHandle'
import {pay} from '@/session/payments/payment'
import {paymentInWords} from '@/session/payments/words'
import {PaymentWaiting} from '@/features/payments'
import {requestPinFromUser} from '@/features/pin'
import {leaveClosedWallet} from '../accountStates/leaveClosedWallet'
import type {WalletMovement} from '../walletData'
import {returnToWalletHome, wallet} from '../WalletStore'
import {outflowAdapter, outflowPrefix, type OutflowOrder, type OutflowRefusal} from './outflowAdapter'
import {tellItTakesLong} from './tellItTakesLong'
import {newOperationId, operationTime} from './walletAdapter'

export type WalletOutflow = OutflowOrder & {
  /** Identifies the recipient. */
  what: string
  /** The payment method, where the user can choose one. */
  words?: string
  /** For top-ups during a checkout: the user stays there when the wait takes too long. */
  staysHere?: boolean
  /** Title of the PIN page, for payments that begin without a page that shows the amount. */
  prompt?: string
}

export type OutflowOutcome =
  | {kind: 'done'; movement: WalletMovement}
  /** No money has moved. */
  | {kind: 'refused'; refusal: OutflowRefusal}
  /** The user has left or knows the result: the caller has nothing to do. */
  | {kind: 'over'}

/** Asks for the PIN, moves the money and waits for the result. */
export async function executeWalletOutflow(outflow: WalletOutflow): Promise<OutflowOutcome> {
  const page = pageInFront()
  const {what, words, staysHere, prompt, data, ...order} = outflow
  const {pinStatus, pin} = await requestPinFromUser(prompt)
  if (pinStatus !== 'valid') return {kind: 'over'}
  const {operation, pesos} = order
  const move = async () => {
    const outcome = await pay(outflowAdapter, {
      what: `${outflowPrefix}${operation}:${what}`,
      id: newOperationId(),
      order: {...order, data: {monto: pesos, transaccionFecha: operationTime(), ...data}},
      total: pesos,
      words: paymentInWords(pesos, words),
      price: 'fixed',
      pin,
      page,
    })
    // Loads the balance even if the result is unknown, because the money may have moved. After a refusal it may be lower
    // than the one on the user's page.
    if (outcome.kind !== 'refused' || outcome.refusal !== 'closed') void wallet().refreshQuietly()
    return outcome
  }
  const ended = await coverPage(
    () => <PaymentWaiting title="Estamos procesando tu operación" text="Por favor, no salgas de la app." />,
    move,
    page,
  )
  if (!ended) return {kind: 'over'}
  const {outcome} = ended
  if (outcome.kind === 'paid') return {kind: 'done', movement: outcome.receipt}
  if (outcome.kind === 'earlier') {
    // If the earlier payment had another amount, the user stays here and can go on with this one.
    if (outcome.total === pesos && !staysHere) returnToWalletHome()
  } else if (outcome.kind === 'running') {
    await tellItTakesLong(outcome)
    if (!staysHere) returnToWalletHome()
  } else if (outcome.kind === 'refused') {
    if (outcome.refusal !== 'closed') return {kind: 'refused', refusal: outcome.refusal}
    await leaveClosedWallet()
  }
  return {kind: 'over'}
}
