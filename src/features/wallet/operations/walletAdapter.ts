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

/** For each operation that sends an order, the one that returns its state. */
const statusOperations = {
  /** Top-up of the wallet by card. */
  gateway_ingresosmotorpagodravi_crear: 'gateway_ingresosmotorpagodravi_consultar',
  /** Transfer to a bank account. */
  gateway_egresoscca_crear: 'gateway_egresoscca_consultar',
  /** Payment to another wallet. */
  gateway_transferenciasinternas_preautorizar: 'gateway_transferenciasinternas_consultar',
}

type WalletOperation = keyof typeof statusOperations

export type WalletOrder = {
  operation: WalletOperation
  /** The data of the request without its ids. */
  data: Record<string, unknown>
}

/** Returns the local time as "20260309140500". */
export const operationTime = () => localTimeText(new Date()).replace(/\D/g, '')

/** The wallet wants two ids for each operation. The second one has at most 30 characters. */
export const newOperationId = () => `${generateTransactionId()} ${generateTransactionId().slice(0, 30)}`

function namesOf(id: string) {
  const [transaccionId, transaccionCodigo] = id.split(' ')
  return {transaccionId, transaccionCodigo}
}

const asItCame = (data: unknown) => data

type Judges<Order, Receipt, Refusal> = Pick<PaymentAdapter<Order, Receipt, Refusal>, 'idOf' | 'isOnce'> & {
  /** Error codes with which this operation refuses an order. After other server errors the result is unknown. */
  refusals?: string[]
  explain: (order: Order, refused: Refused) => Refusal
  /** Reads the response to an order that the wallet has accepted. */
  judgeStart: (order: Order, data: unknown) => OrderEvidence<Receipt, Refusal>
  /** Reads the state of an order. `isFirst` when the response to the order itself was lost. */
  judgeEnd: (order: Order, data: unknown, isFirst: boolean) => PaymentEvidence<Receipt, Refusal>
}

/**
 * Creates the adapter for one kind of wallet payment. The user's PIN is used for the order and for the requests for its
 * state.
 */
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

/**
 * Reads a failed request for the state of an order. A refusal of that request, for example because of its PIN, says
 * nothing about the order.
 */
export const noEvidence = (answer: Refused | Lost): NoEvidence =>
  answer.kind === 'refused' && answer.code === sessionClosed
    ? {kind: 'nothing', noResponse: true}
    : readMissingState(answer)
