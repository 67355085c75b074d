import {recallPayment, type PaymentState} from '../../../session/payments/payment'
import type {HistoryItem, PaymentOutcomeRecord} from '../billRecords'
import {getTrxMotorPagoCuentas, motorPagoCuentasInicio} from '../billsApi'
import type {BillPaymentLine} from './buildBillPaymentLines'
import {together} from './together'

/** Why nothing was paid, and what the engine has written down of it, if it has got that far. */
export type BillRefusal = {message: string; told?: PaymentOutcomeRecord}
export type BillState = PaymentState<PaymentOutcomeRecord, BillRefusal>

/** Not the debt: "all of it" and "what is overdue" are the same money. */
export const nameOfPayment = (accountId: string) => `cuenta:${accountId}`

/** One request asks for all bills that somebody wants to know of at the same moment. */
const fetchOutcomes = together(getTrxMotorPagoCuentas)

export async function askBill(id: string): Promise<BillState> {
  const answer = await fetchOutcomes(id)
  if (answer.kind === 'refused' && answer.code === '404') return {kind: 'unknown'}
  if (answer.kind !== 'answer') return {kind: 'running', isSilent: true}
  const told = answer.data.find(({transaccion_id}) => transaccion_id === id)
  if (!told) return {kind: 'unknown'}
  if (told.code === 'OK') return {kind: 'paid', receipt: told}
  // A word that nobody knows is no refusal: the bill must not be paid again.
  return told.code === 'NOK' ? {kind: 'refused', refusal: {message: told.user_message, told}} : {kind: 'running'}
}

/** Sends several bills with one request. */
export const billSender = (forma_pago_id: string, tipo_forma_pago: string) =>
  together(async (pagos: (BillPaymentLine & {transaccion_id: string})[]): Promise<BillState> => {
    const answer = await motorPagoCuentasInicio({pagos, forma_pago_id, tipo_forma_pago})
    if (answer.kind === 'refused') return {kind: 'refused', refusal: {message: answer.message}}
    return {kind: 'running', ...(answer.kind === 'lost' && {isSilent: true})}
  })

/**
 * Whether a payment of this account is still under way, as far as anybody knows: what it pays is not owed. The history
 * may tell of its end while the engine is silent.
 */
export async function isBeingPaid(accountId: string, history: HistoryItem[] = []): Promise<boolean> {
  const ask = async (id: string): Promise<PaymentState<unknown, unknown>> => {
    const state = history.find(({transactionId}) => transactionId === id)?.state
    if (state === 'ok') return {kind: 'paid', receipt: undefined}
    return state === 'nok' ? {kind: 'refused', refusal: undefined} : askBill(id)
  }
  const earlier = await recallPayment({what: nameOfPayment(accountId), ask, every: 0, times: 0})
  return earlier?.kind === 'running'
}
