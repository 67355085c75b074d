import {endSeenPayments, recall} from '@/session/payments/recall'
import {
  readMissingState,
  readOrderResponse,
  type OrderEvidence,
  type PaymentAdapter,
} from '@/session/payments/paymentAdapter'
import type {HistoryItem, PaymentOutcomeRecord} from '../billRecords'
import {getTrxMotorPagoCuentas, motorPagoCuentasInicio} from '../billsApi'
import type {BillPaymentLine} from './buildBillPaymentLines'
import {together} from './together'

/** The reason of a refusal, and the payment's record if the back end has one. */
export type BillRefusal = {message: string; told?: PaymentOutcomeRecord}
type BillEvidence = OrderEvidence<PaymentOutcomeRecord, BillRefusal>

type BillOrder = {line: BillPaymentLine; forma_pago_id: string; tipo_forma_pago: string}

/**
 * Names the account and not the debt, because the total debt includes the overdue one: only one of them may be paid.
 */
export const nameOfPayment = (accountId: string) => `cuenta:${accountId}`

/** Sends one request for all bills with the same payment method. */
const sendBills = together(async (orders: (BillOrder & {id: string})[]) => {
  const responses = new Map<string, Promise<BillEvidence>>()
  for (const {forma_pago_id, tipo_forma_pago} of orders) {
    if (responses.has(forma_pago_id)) continue
    const alike = orders.filter(order => order.forma_pago_id === forma_pago_id)
    const pagos = alike.map(({id, line}) => ({transaccion_id: id, ...line}))
    responses.set(forma_pago_id, send({pagos, forma_pago_id, tipo_forma_pago}))
  }
  return responses
})

const fetchOutcomes = together(getTrxMotorPagoCuentas)

const send = async (request: Parameters<typeof motorPagoCuentasInicio>[0]): Promise<BillEvidence> =>
  readOrderResponse(await motorPagoCuentasInicio(request), ({message}) => ({message}))

export const billAdapter: PaymentAdapter<BillOrder, PaymentOutcomeRecord, BillRefusal> = {
  idOf: 'attempt',
  isOnce: true,
  seconds: 5,
  every: 1000,
  post: async (order, id) => (await sendBills({...order, id})).get(order.forma_pago_id)!,
  async ask({id}) {
    const answer = await fetchOutcomes(id)
    if (answer.kind !== 'answer') return readMissingState(answer)
    const told = answer.data.find(({transaccion_id}) => transaccion_id === id)
    if (told?.code === 'OK') return {kind: 'paid', receipt: told}
    if (told?.code === 'NOK') return {kind: 'refused', refusal: {message: told.user_message, told}}
    if (told) return {kind: 'nothing', isInProcess: true, message: told.user_message}
    // A record without an id may belong to this payment, which then does not count as missing.
    const isMissing = answer.data.every(({transaccion_id}) => transaccion_id)
    return isMissing ? {kind: 'nothing', notFound: true} : {kind: 'nothing'}
  },
}

/**
 * Returns whether a payment of this account may still be in process: its debt must not be paid again. The history may
 * show the end of a payment whose state can't be requested.
 */
export async function isBeingPaid(accountId: string, history: HistoryItem[] = []): Promise<boolean> {
  await endSeenPayments(history.filter(({hasEnded}) => hasEnded).map(item => item.transactionId))
  return (await recall(billAdapter, nameOfPayment(accountId), {seconds: 0})).kind === 'running'
}
