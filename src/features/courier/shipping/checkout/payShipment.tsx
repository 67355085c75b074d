import {resetToRoute} from '../../../../design/navigation'
import {ask, type Question} from '../../../../design/questions'
import {generateTransactionId} from '../../../../network/transactionId'
import {AmplitudService} from '../../../../platform/analytics'
import {getDeviceId} from '../../../../platform/device'
import {log} from '../../../../platform/log'
import {pay, type PaymentState} from '../../../../session/payment'
import {rememberPerson} from '../../../../session/perUser'
import {pause} from '../../../../values/pause'
import {authoriseWalletPayment} from '../../../wallet'
import {openTrackingList} from '../../tracking/openTracking'
import {buildShipmentOrder} from '../orderRecord'
import {ConnectionLost, queryShipmentPaymentStatus, startShipmentPayment, type Refusal} from '../paymentApi'
import {returnToCourierHome} from '../returnToCourierHome'
import {logCheckoutView, logShippingView} from '../shippingEvents'
import {changePaymentMethod} from './changePaymentMethod'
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

const askEveryMs = 2000
const mostQuestions = 31
const mostSilences = 3
const approvedMs = 2000

/** The seal with which the wallet is charged; nothing for other ways to pay. */
async function authorise({method, quote}: ShipmentCheckout): Promise<{data_billetera?: object} | undefined> {
  if (method?.TipoFormaPago !== 'wallet') return {}
  const authorisation = await authoriseWalletPayment(quote.total)
  return authorisation.kind === 'authorised' ? {data_billetera: authorisation.envelope} : undefined
}

function buildPaymentStartBody(checkout: ShipmentCheckout, transaccion_id: string, wallet: object) {
  const {draft, quote, method, methodCode, isPaidByReceiver} = checkout
  const payment = {transactionId: transaccion_id, method: methodCode, isPaidByReceiver}
  return {
    envios: [buildShipmentOrder(draft, quote, payment)],
    ...(isPaidByReceiver && {flagPago: false, osType: 'reserved'}),
    transaccion_id,
    monto: quote.total,
    forma_pago_id: method?.CodigoFormaPago ?? '',
    tipo_forma_pago: methodCode,
    idEquipo: getDeviceId(),
    tipoAutorizador: isPaidByReceiver ? '' : 'PERSONAS',
    ...wallet,
  }
}

function sendPaymentResponseEvent({quote, methodCode, isPaidByReceiver}: ShipmentCheckout, answer: string) {
  void AmplitudService.logEvent('respuestaPago', {
    respuesta_pago: answer,
    funnel: 'Envio nimbo',
    monto: quote.total,
    metodo_de_pago: methodCode,
    forma_pago: isPaidByReceiver ? 'por pagar' : 'pagada',
    codigo_descuento: quote.coupon,
    descuento: quote.discount,
  })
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

type Outcome = PaymentState<true, Refusal> | {kind: 'silent'}

async function processPayment(checkout: ShipmentCheckout, wallet: object) {
  const {isPaidByReceiver, draft} = checkout
  const {orderId} = draft.bag!
  const isSamePerson = rememberPerson()
  let transactionId = ''
  let waiting: Question<void> | undefined
  const wait = () => {
    if (waiting) return
    waiting = ask(() => <PaymentProcessingPage isPaidByReceiver={isPaidByReceiver} />, 'page')
    logShippingView(288, 'procPago', 'Procesamiento de pago')
  }

  const send = async (id: string) => {
    transactionId = id
    const state = await startShipmentPayment(buildPaymentStartBody(checkout, id, wallet))
    const isRefused = state.kind === 'refused'
    sendPaymentResponseEvent(checkout, isRefused ? state.refusal.message : 'OK')
    if (!isRefused) wait()
    return state
  }
  let silences = 0
  const question = async (id: string): Promise<PaymentState<true, Refusal>> => {
    transactionId = id
    wait()
    try {
      const state = await queryShipmentPaymentStatus(id)
      // It never arrived: the same once more, under the same id.
      return state.kind === 'unknown' ? await send(id) : state
    } catch (error) {
      if (!(error instanceof ConnectionLost) || ++silences >= mostSilences) throw error
      return {kind: 'running'}
    }
  }

  const outcome: Outcome = await pay<true, Refusal>({
    // A bag is paid once.
    what: `envio:${orderId}`,
    newId: generateTransactionId,
    send,
    ask: question,
    every: askEveryMs,
    times: mostQuestions,
  }).catch(error => {
    log.debug('Error[processingPayment] => ', error)
    return {kind: 'silent' as const}
  })

  if (!isSamePerson()) return
  if (outcome.kind === 'paid') {
    ask(() => <PaymentApprovedPage />, 'page')
    waiting?.close()
    logShippingView(289, 'pagoAprobado', 'Pago aprobado')
    await pause(approvedMs)
    return resetToRoute('/nimbo/envio/listo', {transactionId, orderId, isPaidByReceiver})
  }
  const shown = showEnd(checkout, outcome)
  waiting?.close()
  await shown
}

async function showEnd(checkout: ShipmentCheckout, outcome: Outcome) {
  if (outcome.kind === 'silent') {
    await showConnectionLost()
    returnToCourierHome()
    return openTrackingList('current')
  }
  if (outcome.kind !== 'refused') {
    await showPaymentTimeout()
    return returnToCourierHome()
  }
  const {reason, message} = outcome.refusal
  if (reason === 'declined') {
    await showNotApproved(message)
    return returnToCourierHome()
  }
  if (reason === 'noBalance') {
    const answer = await showInsufficientBalance(message)
    logCheckoutView()
    return answer && changePaymentMethod(checkout)
  }
  const answer = await (reason === 'notStarted' ? showStartFailure() : showPaymentError())
  if (answer === 'secondary') returnToCourierHome()
  else logCheckoutView()
}
