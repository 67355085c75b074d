import {openRoute, popToFirstRoute} from '../../../../design/navigation'
import {ask, type Question} from '../../../../design/questions'
import {log} from '../../../../platform/log'
import {pause} from '../../../../values/pause'
import {authoriseMethod} from '../../../payments'
import {refreshBalanceIfUnlocked} from '../../../wallet'
import {openTrackingList} from '../../tracking/openTracking'
import {returnToCourierHome} from '../returnToCourierHome'
import {logCheckoutView, logShippingView} from '../../shippingEvents'
import {changePaymentMethod, tellWalletIsClosed} from './changePaymentMethod'
import {followPayment, type PaymentEnd} from './followPayment'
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

/** The seal with which the wallet is charged; nothing for other ways to pay. */
async function authorise({method, quote}: ShipmentCheckout): Promise<{data_billetera?: object} | undefined> {
  if (method?.kind !== 'wallet') return {}
  const authorised = await authoriseMethod(method, quote.total, {tellClosed: tellWalletIsClosed})
  return authorised && {data_billetera: authorised.wallet}
}

/** Pays a parcel, or registers one that its receiver pays, and shows how that ended. */
export async function payShipment(checkout: ShipmentCheckout): Promise<void> {
  if (checkout.isPaying) return
  checkout.setPaying(true)
  try {
    const wallet = await authorise(checkout)
    if (wallet) await processPayment(checkout, wallet)
  } catch (error) {
    log.error('Error en processingPayment: ', error)
  } finally {
    checkout.setPaying(false)
  }
}

async function processPayment(checkout: ShipmentCheckout, wallet: object) {
  const {isPaidByReceiver, draft, method} = checkout
  let waiting: Question<void> | undefined
  const {end, transactionId} = await followPayment(checkout, wallet, () => {
    if (waiting) return
    waiting = ask(() => <PaymentProcessingPage isPaidByReceiver={isPaidByReceiver} />, 'page')
    logShippingView(288, 'procPago', 'Procesamiento de pago')
  })
  // The next page comes first: the checkout does not shine through.
  if (end.kind !== 'paid') {
    const answered = showEnd(checkout, end)
    waiting?.close()
    return answered
  }
  if (method?.kind === 'wallet') void refreshBalanceIfUnlocked()
  ask(() => <PaymentApprovedPage />, 'page')
  waiting?.close()
  logShippingView(289, 'pagoAprobado', 'Pago aprobado')
  await pause(approvedMs)
  popToFirstRoute()
  openRoute('/nimbo/envio/listo', {orderId: draft.bag!.orderId, transactionId, isPaidByReceiver})
}

const refusalPages = {
  noBalance: showInsufficientBalance,
  declined: showNotApproved,
  notStarted: showStartFailure,
  failed: showPaymentError,
}

async function showEnd(checkout: ShipmentCheckout, end: Exclude<PaymentEnd, {kind: 'paid'}>) {
  if (end.kind === 'silent') {
    await showConnectionLost()
    returnToCourierHome()
    return openTrackingList('current')
  }
  if (end.kind !== 'refused') {
    await showPaymentTimeout()
    return returnToCourierHome()
  }
  const {reason, message} = end.refusal
  const answer = await refusalPages[reason](message)
  if (answer === 'secondary') return returnToCourierHome()
  // Nothing has been paid: the parcel is still there for another try.
  logCheckoutView()
  if (reason === 'notStarted') await checkout.refreshPrice()
  const isAboutMethod = reason === 'noBalance' || reason === 'declined'
  if (answer && isAboutMethod) await changePaymentMethod(checkout)
}
