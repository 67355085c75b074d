/*
 * Starts a shipment payment and follows it until its end is known or the questions run out. `pay`
 * decides when to send, ask or send again; the `send` and `ask` given to it make the API calls,
 * note the id in use and report how the start went. The three variables at the top of
 * `followPayment` belong to one attempt and are shared by these callbacks.
 */
import {generateTransactionId} from '../../../../network/transactionId'
import {AmplitudService} from '../../../../platform/analytics'
import {getDeviceId} from '../../../../platform/device'
import {pay, type Outcome, type PaymentState} from '../../../../session/payments/payment'
import {buildShipmentOrder} from '../orderRecord'
import {queryShipmentPaymentStatus, startShipmentPayment, type Refusal} from '../paymentApi'
import type {ShipmentCheckout} from './ShipmentCheckout'

/**
 * With 2 s between them, 31 questions span about a minute (30 gaps of 2 s).
 */
const askEveryMs = 2000
const mostQuestions = 31

function buildPaymentStartBody(checkout: ShipmentCheckout, transaccion_id: string, wallet: object) {
  const {draft, quote, method, methodCode, isPaidByReceiver} = checkout
  const payment = {transactionId: transaccion_id, method: methodCode, isPaidByReceiver}
  // Spreading `false` adds nothing, so `flagPago` and `osType` are present only when the receiver
  // pays. `wallet` comes last, so its fields would replace others of the same name.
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

type State = PaymentState<true, Refusal>
/** The back end has told something of it: it was started. */
const isKnown = (state: State) => state.kind !== 'unknown' && !(state.kind === 'running' && state.isSilent)
/** "running" and "silent" say nothing of the money. */
export type PaymentEnd = Outcome<true, Refusal> | {kind: 'silent'}

/** Sends a payment and follows it to its end. `onWait` runs as soon as the back end may be at it. */
export async function followPayment(
  checkout: ShipmentCheckout,
  wallet: object,
  onWait: () => void,
): Promise<{end: PaymentEnd; transactionId: string}> {
  // Set by both callbacks, because an attempt may only ask about an earlier payment, whose id is
  // then the one to return.
  let transactionId = ''
  let isSent = false
  let isReported = false
  /** Once for each attempt, as soon as anybody knows how its start went. */
  const reportStart = (answer: string) => {
    // An attempt that sent nothing reports nothing, not even through the closing
    // `reportStart('')`.
    if (!isSent || isReported) return
    isReported = true
    sendPaymentResponseEvent(checkout, answer)
  }
  const send = async (id: string): Promise<State> => {
    transactionId = id
    const state = await startShipmentPayment(buildPaymentStartBody(checkout, id, wallet))
    isSent = true
    if (state.kind === 'refused') reportStart(state.refusal.message)
    else {
      if (isKnown(state)) reportStart('OK')
      onWait()
    }
    return state
  }
  const ask = async (id: string) => {
    transactionId = id
    onWait()
    const state = await queryShipmentPaymentStatus(id)
    // A refusal found by a query is reported as "OK" too: the start itself had been received.
    if (isKnown(state)) reportStart('OK')
    return state
  }
  const end = await pay<true, Refusal>({
    // A bag is paid once.
    what: `envio:${checkout.draft.bag!.orderId}`,
    newId: generateTransactionId,
    send,
    ask,
    every: askEveryMs,
    times: mostQuestions,
    silences: {most: 2, inTotal: true},
    resends: true,
  })
  // Does nothing if the start was already reported; otherwise the event goes out with an empty
  // answer.
  reportStart('')
  return {end: end.kind === 'running' && end.isSilent ? {kind: 'silent'} : end, transactionId}
}
