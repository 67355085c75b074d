import {endSeenPayments, recall} from '@/session/payments/recall'
import {
  stateAfterOrder,
  stateWithoutEnd,
  type PaymentState,
  type PaymentAdapter,
} from '@/session/payments/paymentAdapter'
import type {HistoryItem, PaymentOutcomeRecord} from '../billRecords'
import {getTrxMotorPagoCuentas, motorPagoCuentasInicio} from '../billsApi'
import type {BillPaymentLine} from './buildBillPaymentLines'
import {together} from './together'

/** Why nothing was paid, and what the engine has written down of it, if it has got that far. */
export type BillRefusal = {message: string; told?: PaymentOutcomeRecord}
type BillState = PaymentState<PaymentOutcomeRecord, BillRefusal>

type BillOrder = {line: BillPaymentLine; forma_pago_id: string; tipo_forma_pago: string}

/** Not the debt: "all of it" and "what is overdue" are the same money. */
export const nameOfPayment = (accountId: string) => `cuenta:${accountId}`

/** One request carries all bills that are paid with the same, and one asks for all that somebody wants to know of. */
const sendBills = together(async (orders: (BillOrder & {id: string})[]) => {
  const answers = new Map<string, Promise<BillState>>()
  for (const {forma_pago_id, tipo_forma_pago} of orders) {
    if (answers.has(forma_pago_id)) continue
    const alike = orders.filter(order => order.forma_pago_id === forma_pago_id)
    const pagos = alike.map(({id, line}) => ({transaccion_id: id, ...line}))
    answers.set(forma_pago_id, send({pagos, forma_pago_id, tipo_forma_pago}))
  }
  return answers
})

const fetchOutcomes = together(getTrxMotorPagoCuentas)

const send = async (request: Parameters<typeof motorPagoCuentasInicio>[0]): Promise<BillState> =>
  stateAfterOrder(await motorPagoCuentasInicio(request), ({message}) => ({message}))

export const billAdapter: PaymentAdapter<BillOrder, PaymentOutcomeRecord, BillRefusal> = {
  idOf: 'attempt',
  isOnce: true,
  seconds: 5,
  every: 1000,
  post: async (order, id) => (await sendBills({...order, id})).get(order.forma_pago_id)!,
  async ask({id}) {
    const answer = await fetchOutcomes(id)
    if (answer.kind !== 'answer') return stateWithoutEnd(answer)
    const told = answer.data.find(({transaccion_id}) => transaccion_id === id)
    if (!told) return {kind: answer.data.every(({transaccion_id}) => transaccion_id) ? 'unknown' : 'silent'}
    if (told.code === 'OK') return {kind: 'paid', receipt: told}
    // A word that nobody knows is no refusal: the bill must not be paid again.
    return told.code === 'NOK' ? {kind: 'refused', refusal: {message: told.user_message, told}} : {kind: 'running'}
  },
}

/**
 * Whether a payment of this account is still under way, as far as anybody knows: what it pays is not owed. The history
 * may tell of its end while the engine is silent.
 */
export async function isBeingPaid(accountId: string, history: HistoryItem[] = []): Promise<boolean> {
  await endSeenPayments(history.filter(({hasEnded}) => hasEnded).map(item => item.transactionId))
  return (await recall(billAdapter, nameOfPayment(accountId), {seconds: 0})).kind === 'running'
}
