import {log} from '@/platform/log'
import {isRefusedState, type PaymentEvidence} from '@/session/payments/paymentAdapter'
import type {TransactionType} from '@/values/enumerations'
import {optional, or, record, text} from '@/values/records'
import {sessionClosed} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import {logStartOfOutflow, logTransactionAnswer} from './outflowEvents'
import {storeNewAccount, type NewAccount} from './storeNewAccount'
import {walletAdapterWith, type WalletOrder} from './walletAdapter'

export type OutflowOrder = WalletOrder & {
  type: TransactionType
  pesos: number
  /** The destination, if the user has just typed it. */
  newAccount?: NewAccount
  /** The recipient's bank, for analytics. */
  bank?: string
  /** The text for a refusal without a reason. */
  unexplained?: string
}

export type OutflowRefusal = {
  message: string
  /** The wallet had accepted the order before it was refused. */
  wasTakenOn?: boolean
  /** What the wallet suggests: to try again, or to correct the recipient's data. */
  wayOut?: 'retry' | 'edit'
}

const start = record({estado: optional(text), descripcion: or(text, '')})
const readStart = or(start, start({}))

const end = record({
  cierreEstado: optional(text),
  cierreEstadoDescripcion: or(text, ''),
  transaccionEstado: optional(text),
  pantalla: or(text, ''),
  transaccion: value => value,
})
const readEnd = or(end, end({}))

const noReason = 'No se ha podido realizar la transacción'

/** Prefix of `what` for the payments of this adapter. */
export const outflowPrefix = 'wallet:'

const adapter = walletAdapterWith<OutflowOrder, WalletMovement, OutflowRefusal | 'closed'>({
  idOf: 'attempt',
  isOnce: false,
  explain: ({unexplained = noReason}, {code, message}) =>
    isClosed(code) ? 'closed' : {message: message || unexplained},
  judgeStart(order, data) {
    const {estado, descripcion} = readStart(data)
    logStartOfOutflow(reportedOf(order), estado === 'OK', descripcion)
    return {kind: 'taken'}
  },
  judgeEnd,
})

/** Transfers, withdrawals, top-ups by card and payments to contacts. */
export const outflowAdapter: typeof adapter = {
  ...adapter,
  async post(order, id, pin) {
    const evidence = await adapter.post(order, id, pin)
    if (evidence.kind === 'refused') logRefusal(order, evidence.refusal)
    return evidence
  },
  async ask(transfer, pin) {
    const evidence = await adapter.ask!(transfer, pin)
    // Here, because any page may be the one that finds out, and the payment may end with that.
    if (evidence.kind === 'paid') void storeNewAccount(transfer, pin)
    return evidence
  },
}

/** Returns whether the wallet's session has ended. In the response to an order, "404" means the same. */
const isClosed = (code: string) => code === sessionClosed || code === '404'

const reportedOf = ({type, pesos, bank = ''}: OutflowOrder) => ({type, pesos, bank})

function logRefusal(order: OutflowOrder, refusal: OutflowRefusal | 'closed') {
  const {unexplained = noReason} = order
  const isExplained = refusal !== 'closed' && refusal.message !== unexplained
  if (isExplained) logTransactionAnswer(reportedOf(order), refusal.message)
  else logStartOfOutflow(reportedOf(order), false, '')
}

const waysOut: Record<string, OutflowRefusal['wayOut']> = {'1': 'retry', '2': 'edit'}

function judgeEnd(
  order: OutflowOrder,
  data: unknown,
  isFirst: boolean,
): PaymentEvidence<WalletMovement, OutflowRefusal | 'closed'> {
  const {operation, pesos} = order
  const {cierreEstado, cierreEstadoDescripcion, transaccionEstado, pantalla, transaccion} = readEnd(data)
  if (isFirst) logStartOfOutflow(reportedOf(order), true, '')
  const isToBank = operation === 'gateway_egresoscca_crear'
  // Until the operation is closed, the bank may still send the money back.
  const isPaid = cierreEstado === 'OK' && (!isToBank || transaccionEstado === 'CERRADA')
  if (isPaid) return {kind: 'paid', receipt: movementOf(transaccion, pesos)}
  // A bank's text is meant for the user only with one of these codes.
  const message = !isToBank || /^[123]$/.test(pantalla) ? cierreEstadoDescripcion : ''
  if (!isRefusedState(cierreEstado)) return {kind: 'nothing', isInProcess: !!transaccionEstado, message}
  const refusal = {message: isToBank ? message : message || noReason, wasTakenOn: true, wayOut: waysOut[pantalla]}
  return {kind: 'refused', refusal}
}

/** Returns a receipt in any case, because the money has moved. */
function movementOf(transaccion: unknown, pesos: number): WalletMovement {
  try {
    return readMovement(transaccion)
  } catch (error) {
    log.error('[outflowAdapter] unreadable movement ', error)
    return readMovement({
      cierreEstado: 'OK',
      transaccionFechaDatetime: new Date().toISOString(),
      transaccionMonto: pesos,
      moneda: 'CLP',
    })
  }
}
