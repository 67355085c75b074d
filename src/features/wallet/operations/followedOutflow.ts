import {generateTransactionId} from '../../../network/transactionId'
import type {PaymentState} from '../../../session/payments/payment'
import {localTimeText} from '../../../values/dates'
import {askWallet, type WalletAnswer} from '../walletApi'

/** What starts an operation, and what then tells its end. */
const statusOperations = {
  /** Into the wallet from a card. */
  gateway_ingresosmotorpagodravi_crear: 'gateway_ingresosmotorpagodravi_consultar',
  /** To a bank account. */
  gateway_egresoscca_crear: 'gateway_egresoscca_consultar',
  /** To another wallet. */
  gateway_transferenciasinternas_preautorizar: 'gateway_transferenciasinternas_consultar',
}

export type OutflowOperation = keyof typeof statusOperations

type FollowedOutflow<Receipt, Refusal> = {
  what: string
  operation: OutflowOperation
  /** What the operation needs, beside its names. */
  data: Record<string, unknown>
  /** One serves the order and the questions about it. */
  pin: string
  /** These two may fail where they can't read what was said: then nothing is known yet. */
  judgeStart: (answer: WalletAnswer) => PaymentState<Receipt, Refusal>
  judgeEnd: (data: unknown) => PaymentState<Receipt, Refusal>
}

/** As the wallet wants to hear the time of an operation. */
export const operationTime = () => localTimeText(new Date()).replace(/\D/g, '')

/** Two ids name an operation of the wallet; the second one is shorter. */
export const newOperationId = () => `${generateTransactionId()} ${generateTransactionId().slice(0, 30)}`

function namesOf(id: string) {
  const [transaccionId, transaccionCodigo] = id.split(' ')
  return {transaccionId, transaccionCodigo}
}

const quietly = {showLoading: false, showErrorDialog: false}

/** Money that the wallet moves, as `pay` follows it to its end. */
export const followedOutflow = <Receipt, Refusal>({
  what,
  operation,
  data,
  pin,
  judgeStart,
  judgeEnd,
}: FollowedOutflow<Receipt, Refusal>) => ({
  what,
  newId: newOperationId,
  async send(id: string): Promise<PaymentState<Receipt, Refusal>> {
    const common = {moneda: 'CLP', transaccionOrigen: 'DRAVI', transaccionFecha: operationTime()}
    const answer = await askWallet(operation, {...common, ...namesOf(id), ...data}, {...quietly, pin})
    const state = orRunning(() => judgeStart(answer))
    // It may have been carried out, though nobody has said so; not with a PIN or a session that no longer counts.
    return answer.isCertain || answer.code === '403' || answer.code === '404' ? state : {kind: 'running'}
  },
  async ask(id: string): Promise<PaymentState<Receipt, Refusal>> {
    const options = {...quietly, timeout: 4, pin}
    const answer = await askWallet(statusOperations[operation], namesOf(id), options)
    if (!answer.isCertain) return {kind: 'running', isSilent: true}
    if (answer.code === '404') return {kind: 'unknown'}
    return answer.code === '200' ? orRunning(() => judgeEnd(answer.data)) : {kind: 'running'}
  },
  every: 500,
  within: 30_000,
  silences: {most: 10},
})

function orRunning<State>(judge: () => State): State | {kind: 'running'} {
  try {
    return judge()
  } catch {
    return {kind: 'running'}
  }
}
