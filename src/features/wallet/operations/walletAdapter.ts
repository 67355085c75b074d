import {generateTransactionId} from '@/network/transactionId'
import type {Answer} from '@/network/operation'
import type {PaymentState, PaymentAdapter} from '@/session/payments/paymentAdapter'
import {localTimeText} from '@/values/dates'
import {askGateway, sessionClosed} from '../walletApi'

/** What starts an operation, and what then tells its end. */
const statusOperations = {
  /** Into the wallet from a card. */
  gateway_ingresosmotorpagodravi_crear: 'gateway_ingresosmotorpagodravi_consultar',
  /** To a bank account. */
  gateway_egresoscca_crear: 'gateway_egresoscca_consultar',
  /** To another wallet. */
  gateway_transferenciasinternas_preautorizar: 'gateway_transferenciasinternas_consultar',
}

type WalletOperation = keyof typeof statusOperations

export type WalletOrder = {
  operation: WalletOperation
  /** What the operation needs, beside its names. */
  data: Record<string, unknown>
}

/** As the wallet wants to hear the time of an operation. */
export const operationTime = () => localTimeText(new Date()).replace(/\D/g, '')

/** Two ids name an operation of the wallet; the second one is shorter. */
export const newOperationId = () => `${generateTransactionId()} ${generateTransactionId().slice(0, 30)}`

function namesOf(id: string) {
  const [transaccionId, transaccionCodigo] = id.split(' ')
  return {transaccionId, transaccionCodigo}
}

/** An order that the wallet has answered: with what it makes of it, or with a refusal. */
export type Answered = Exclude<Answer<unknown>, {kind: 'lost'}>

const asItCame = (data: unknown) => data

type Judges<Order, Receipt, Refusal> = Pick<PaymentAdapter<Order, Receipt, Refusal>, 'isOnce'> & {
  /** Failures of the server that are this operation's own refusals. */
  refusals?: string[]
  /** These two may fail where they can't read what was said: then nothing is known yet. */
  judgeStart: (order: Order, answer: Answered) => PaymentState<Receipt, Refusal>
  /** It may be the first that is heard of an order: its own answer was lost. */
  judgeEnd: (order: Order, data: unknown, isFirst: boolean) => PaymentState<Receipt, Refusal>
}

/** Money that the wallet moves. One PIN serves the order and the questions about it. */
export const walletAdapterWith = <Order extends WalletOrder, Receipt, Refusal>({
  isOnce,
  refusals,
  judgeStart,
  judgeEnd,
}: Judges<Order, Receipt, Refusal>): PaymentAdapter<Order, Receipt, Refusal> => ({
  idOf: 'attempt',
  isOnce,
  seconds: 30,
  every: 500,
  async post(order, id, pin) {
    const common = {moneda: 'CLP', transaccionOrigen: 'DRAVI'}
    const request = {...common, ...namesOf(id), ...order.data}
    const answer = await askGateway(order.operation, request, asItCame, {pin, follows: {refusals}})
    if (answer.kind === 'lost') return {kind: 'silent'}
    // To an order it says so of the session.
    const isClosed = answer.kind === 'refused' && answer.code === '404'
    return orSilent(() => judgeStart(order, isClosed ? {...answer, code: sessionClosed} : answer))
  },
  async ask({id, order, isTaken}, pin) {
    const answer = await askGateway(statusOperations[order.operation], namesOf(id), asItCame, {timeout: 4, pin})
    if (answer.kind === 'answer') return orSilent(() => judgeEnd(order, answer.data, !isTaken))
    if (answer.kind === 'lost' || answer.code === sessionClosed) return {kind: 'silent'}
    return {kind: answer.code === '404' ? 'unknown' : 'running'}
  },
})

function orSilent<State>(judge: () => State): State | {kind: 'silent'} {
  try {
    return judge()
  } catch {
    return {kind: 'silent'}
  }
}
