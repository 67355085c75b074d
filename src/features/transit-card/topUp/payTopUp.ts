/*
 * Takes a top-up from the checkout to the page that shows its result. The wallet's authorisation
 * comes first, then the payment through `topUpAdapter`, then the reload of the top-ups, and
 * navigation last. Each kind of outcome leads to one destination, and a refusal returns the user
 * to the choice of an amount.
 */
import {closeRoute, replaceRoute, type Routes} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {showWaiting} from '@/design/waiting'
import {generateTransactionId} from '@/network/transactionId'
import {pay} from '@/session/payments/payment'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {returnToZezHome, transitCards} from '../TransitCardStore'
import {wireMethodOf} from '@/session/paymentMethods/paymentMethods'
import {showZezError} from '../ZezErrorPage'
import {logZezView, tagZez} from '../zezEvents'
import {topUpAdapter} from './topUpAdapter'
import {askWalletEnvelope} from './walletEnvelope'

/** Pays a top-up and shows how it ended. */
export async function payTopUp({pesos, card, method}: Routes['/zez/pago']): Promise<void> {
  const {tarjetaId} = card
  const wireMethod = wireMethodOf(method)
  const details = {Monto: pesos, Ntarjeta: tarjetaId, MP: wireMethod.tipoFormaPago}
  tagZez('Checkout_Pagar', {...details, id_MP: method.code})
  if (method.kind === 'wallet') tagZez('Exito_Vista')
  // Taken before the PIN is asked for, so that it stands for the page that began the payment.
  const page = pageInFront()
  const envelope = await askWalletEnvelope(method, pesos, 'Spot')
  // Cards yield `{}`, which is truthy and goes on. Only a failed authorisation stops here, before
  // anything is sent.
  if (!envelope) return

  // `finally` ends the waiting even when `pay` throws.
  const stopWaiting = showWaiting()
  const outcome = await pay(topUpAdapter, {
    what: `zez:${tarjetaId}`,
    id: generateTransactionId(),
    order: {cardId: tarjetaId, pesos, payment: {...wireMethod, ...envelope}},
    total: pesos,
    words: paymentInWords(pesos, withMethod(method)),
    price: 'fixed',
    page,
  }).finally(stopWaiting)
  // Runs before the check of the page, so the list is also reloaded for a user who has left.
  if (outcome.kind !== 'notPaid' && outcome.kind !== 'refused') {
    transitCards().reloadTopUps(outcome.kind === 'paid' ? card : undefined)
  }
  if (outcome.kind === 'notPaid' || !(await page.isBackInFront())) return

  // An earlier top-up was found, and the home lists it.
  if (outcome.kind === 'earlier') return returnToZezHome()
  if (outcome.kind === 'running') return replaceRoute('/zez/carga-en-proceso', {card, message: outcome.message})
  if (outcome.kind === 'paid') {
    logZezView('success')
    // Here `id_MP` is the receipt, while the checkout tag sends the method's code.
    tagZez('Exito_Vista', {...details, id_MP: outcome.receipt})
    return replaceRoute('/zez/carga-lista', {pesos, card, method})
  }
  logZezView('refusedPayment')
  tagZez('Error_Vista', {Mensaje: outcome.refusal})
  await showZezError(outcome.refusal)
  // Another amount or payment method may be accepted.
  closeRoute()
  replaceRoute('/zez/monto', {isAutomatic: false, card})
}
