import {generateTransactionId} from '@/network/transactionId'
import type {Lost, Refused} from '@/network/operation'
import {
  readMissingState,
  readOrderResponse,
  type NoEvidence,
  type OrderEvidence,
  type PaymentAdapter,
  type PaymentEvidence,
} from '@/session/payments/paymentAdapter'
import {localTimeText} from '@/values/dates'
import {askGateway, sessionClosed} from '../walletApi'

/** The operation that sends each order, and the one that returns its state. */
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
  /** The data of the request without its ids. */
  data: Record<string, unknown>
}

/** "20260309140500" */
export const operationTime = () => localTimeText(new Date()).replace(/\D/g, '')

/** The wallet wants two ids for each operation. The second one has at most 30 characters. */
export const newOperationId = () => `${generateTransactionId()} ${generateTransactionId().slice(0, 30)}`

function namesOf(id: string) {
  const [transaccionId, transaccionCodigo] = id.split(' ')
  return {transaccionId, transaccionCodigo}
}

const asItCame = (data: unknown) => data

type Judges<Order, Receipt, Refusal> = Pick<PaymentAdapter<Order, Receipt, Refusal>, 'idOf' | 'isOnce'> & {
  /** Codes of failures with which this operation refuses an order. */
  refusals?: string[]
  explain: (order: Order, refused: Refused) => Refusal
  /** Reads what the wallet says of an order that it has accepted. */
  judgeStart: (order: Order, data: unknown) => OrderEvidence<Receipt, Refusal>
  /** `isFirst` when the order's own response was lost. */
  judgeEnd: (order: Order, data: unknown, isFirst: boolean) => PaymentEvidence<Receipt, Refusal>
}

/** Money that the wallet moves. One PIN serves the order and the requests for its state. */
export const walletAdapterWith = <Order extends WalletOrder, Receipt, Refusal>({
  idOf,
  isOnce,
  refusals,
  explain,
  judgeStart,
  judgeEnd,
}: Judges<Order, Receipt, Refusal>): PaymentAdapter<Order, Receipt, Refusal> => ({
  idOf,
  isOnce,
  seconds: 30,
  every: 500,
  async post(order, id, pin) {
    const common = {moneda: 'CLP', transaccionOrigen: 'DRAVI'}
    const request = {...common, ...namesOf(id), ...order.data}
    const answer = await askGateway(order.operation, request, asItCame, {pin, follows: {refusals}})
    if (answer.kind === 'answer') return judgeStart(order, answer.data)
    return readOrderResponse(answer, refused => explain(order, refused), {refuses: refusals})
  },
  async ask({id, order, isTaken}, pin) {
    const answer = await askGateway(statusOperations[order.operation], namesOf(id), asItCame, {timeout: 4, pin})
    return answer.kind === 'answer' ? judgeEnd(order, answer.data, !isTaken) : noEvidence(answer)
  },
})

/** A refusal of the request for the state, for example because of its PIN, says nothing about the order. */
export const noEvidence = (answer: Refused | Lost): NoEvidence =>
  answer.kind === 'refused' && answer.code === sessionClosed
    ? {kind: 'nothing', noResponse: true}
    : readMissingState(answer)
