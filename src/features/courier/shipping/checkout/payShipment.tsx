/*
 * Takes a checkout through authorisation, payment and the pages that show the result.
 * `payShipment` locks the checkout and remembers its page, `authorise` obtains the wallet data,
 * and `processPayment` hands the order to `payOnce`, which calls back with each state. A paid
 * order goes on to the final route; `showEnd` picks the page and the next step for the other ends.
 * The page handle is passed along so that nothing is shown over another page the user has moved
 * to.
 */
import {returnToRoute} from '@/design/navigation'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {ask, type Question} from '@/design/questions'
import {showWaiting} from '@/design/waiting'
import {generateTransactionId} from '@/network/transactionId'
import {AmplitudService} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {payOnce, type OutcomeOfOne} from '@/session/payments/payment'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {pause} from '@/values/pause'
import {authoriseMethod} from '@/features/payments'
import {refreshBalanceIfUnlocked} from '@/features/wallet'
import {openTrackingList} from '../../tracking/openTracking'
import {buildShipmentOrder} from '../orderRecord'
import type {Refusal} from '../paymentApi'
import {returnToCourierHome} from '../returnToCourierHome'
import {shipmentAdapter} from '../shipmentAdapter'
import {logCheckoutView, logShippingView} from '../../shippingEvents'
import {changePaymentMethod, tellWalletIsClosed} from './changePaymentMethod'
import {
  PaymentApprovedPage,
  PaymentProcessingPage,
  showConnectionLost,
  showInsufficientBalance,
  showNotApproved,
  showPaymentError,
  showPaymentTimeout,
  showStartFailure,
} from './resultPages'
import type {ShipmentCheckout} from './ShipmentCheckout'

const approvedMs = 2000

/** Returns the data that charges the wallet, or `{}` for other methods. Returns `undefined` without a valid PIN. */
async function authorise({method, quote}: ShipmentCheckout): Promise<{data_billetera?: object} | undefined> {
  if (method?.kind !== 'wallet') return {}
  const authorised = await authoriseMethod(method, quote.total, {tellClosed: tellWalletIsClosed})
  return authorised && {data_billetera: authorised.wallet}
}

/** Pays a parcel, or registers one that its receiver pays, and shows how that ended. */
export async function payShipment(checkout: ShipmentCheckout): Promise<void> {
  // Set before the first `await`, the flag makes a second tap return at once while a payment is
  // under way.
  if (checkout.isPaying) return
  checkout.setPaying(true)
  // Taken before the PIN check, because afterwards another page may be in front.
  const page = pageInFront()
  try {
    const wallet = await authorise(checkout)
    // `{}` is truthy, so methods without a PIN go on; only `undefined` stops here, before anything
    // is sent.
    if (wallet) await processPayment(checkout, wallet, page)
  } catch (error) {
    // The error goes no further than the log, and `finally` unlocks the checkout for another
    // attempt.
    log.error('Error en processingPayment: ', error)
  } finally {
    checkout.setPaying(false)
  }
}

function buildPaymentStartBody(checkout: ShipmentCheckout, transaccion_id: string, wallet: object) {
  const {draft, quote, method, methodCode, isPaidByReceiver} = checkout
  const payment = {transactionId: transaccion_id, method: methodCode, isPaidByReceiver}
  return {
    envios: [buildShipmentOrder(draft, quote, payment)],
    ...(isPaidByReceiver && {flagPago: false, osType: 'reserved'}),
    transaccion_id,
    monto: quote.total,
    forma_pago_id: method?.code ?? '',
    tipo_forma_pago: methodCode,
    idEquipo: getDeviceId(),
    tipoAutorizador: isPaidByReceiver ? '' : 'PERSONAS',
    ...wallet,
  }
}

function sendPaymentResponseEvent({quote, methodCode, isPaidByReceiver}: ShipmentCheckout, answer: string) {
  AmplitudService.logEvent('respuestaPago', {
    respuesta_pago: answer,
    funnel: 'Envio nimbo',
    monto: quote.total,
    metodo_de_pago: methodCode,
    forma_pago: isPaidByReceiver ? 'por pagar' : 'pagada',
    codigo_descuento: quote.coupon,
    descuento: quote.discount,
  })
}

async function processPayment(checkout: ShipmentCheckout, wallet: object, page: PageHandle) {
  const {isPaidByReceiver, draft, method, quote} = checkout
  let waiting: Question<void> | undefined
  let wasSent = false
  let isReported = false
  // The first response wins: "OK" followed by a refusal stays "OK" in the event.
  const report = (response: string) => {
    if (!isReported) sendPaymentResponseEvent(checkout, response)
    isReported = true
  }
  // A proposal for a new payment. When `payOnce` continues an unfinished one, the earlier id stays
  // in use.
  const id = generateTransactionId()
  const stopWaiting = showWaiting()
  const end = await payOnce(shipmentAdapter, {
    // Named after the bag, because each bag is only paid once.
    what: `envio:${draft.bag!.orderId}`,
    id,
    order: {body: buildPaymentStartBody(checkout, id, wallet)},
    total: quote.total,
    words: paymentInWords(quote.total, method ? withMethod(method) : 'por pagar'),
    price: 'fixed',
    page,
    onState(state) {
      // Any state means that the order went out, even if no response to it ever comes.
      wasSent = true
      if (state.kind === 'refused') report(state.refusal.message)
      else if (state.kind === 'taken' || state.kind === 'paid') report('OK')
      if (waiting || state.kind === 'refused') return
      // A user who has followed a link while their PIN was checked stays there.
      if (!page.isInFront) return stopWaiting()
      // Opened at most once, by the first state that finds the checkout in front. It opens before
      // the indicator stops, which leaves no gap between the two.
      waiting = ask(() => <PaymentProcessingPage isPaidByReceiver={isPaidByReceiver} />, 'page')
      stopWaiting()
      logShippingView(288, 'procPago', 'Procesamiento de pago')
    },
  }).finally(stopWaiting)
  // Also reports an order to which no response has arrived.
  if (wasSent) report('')
  // Waits until the checkout is in front again; if that won't happen, no result is shown.
  if (!(await page.isBackInFront())) return
  if (method?.kind === 'wallet') void refreshBalanceIfUnlocked()
  // Opens the next page before the waiting page closes, so that the checkout does not appear in between.
  if (end.kind !== 'paid') {
    // Not awaited here: `showEnd` opens its page synchronously, before its first `await` yields,
    // so the waiting page can close right after.
    const answered = showEnd(checkout, end)
    waiting?.close()
    return answered
  }
  ask(() => <PaymentApprovedPage />, 'page')
  waiting?.close()
  logShippingView(289, 'pagoAprobado', 'Pago aprobado')
  // The user may leave during these two seconds, hence the second check before the route changes.
  await pause(approvedMs)
  if (!(await page.isBackInFront())) return
  returnToRoute('/nimbo/envio/listo', {orderId: draft.bag!.orderId, transactionId: end.receipt, isPaidByReceiver})
}

/**
 * Needs one page for each refusal reason, since `showEnd` looks the reason up without a fallback.
 */
const refusalPages = {
  noBalance: showInsufficientBalance,
  declined: showNotApproved,
  notStarted: showStartFailure,
  failed: showPaymentError,
}

async function showEnd(checkout: ShipmentCheckout, end: Exclude<OutcomeOfOne<string, Refusal>, {kind: 'paid'}>) {
  // Nothing to explain to the user, who simply remains on the checkout.
  if (end.kind === 'notPaid') return undefined
  // Contact was lost and the payment may have gone through, so the user is led to the tracking
  // list instead of a retry.
  if (end.kind === 'running' && end.isSilent) {
    await showConnectionLost(end.message)
    returnToCourierHome()
    return openTrackingList('current')
  }
  // The payment was still open when the questions ran out; here too, no retry is offered.
  if (end.kind !== 'refused') {
    await showPaymentTimeout(end.message)
    return returnToCourierHome()
  }
  const {reason, message} = end.refusal
  const answer = await refusalPages[reason](message)
  if (answer === 'secondary') return returnToCourierHome()
  // Nothing was paid: the user returns to the checkout, and can retry with the same parcel.
  logCheckoutView()
  // Only a failed start asks for a new price; the other refusals keep the current quote.
  if (reason === 'notStarted') await checkout.refreshPrice()
  const isAboutMethod = reason === 'noBalance' || reason === 'declined'
  // On these two pages the primary button offers another method. Leaving with the back button
  // gives no answer and keeps the method.
  if (answer && isAboutMethod) await changePaymentMethod(checkout)
}
