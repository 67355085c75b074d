import {log} from '@/platform/log'
import type {PaymentEvidence} from '@/session/payments/paymentAdapter'
import type {TransactionType} from '@/values/enumerations'
import {optional, or, record, text} from '@/values/records'
import {sessionClosed} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import {logStartOfOutflow, logTransactionAnswer} from './outflowEvents'
import {walletAdapterWith, type WalletOrder} from './walletAdapter'

export type OutflowOrder = WalletOrder & {
  type: TransactionType
  pesos: number
  /** Where the money goes, when that is a bank. */
  bank?: string
  /** What is said of a refusal that gives no reason. */
  unexplained?: string
}

export type OutflowRefusal = {
  message: string
  /** The wallet had taken the operation on before. */
  wasTakenOn?: boolean
  /** What may help, as the wallet sees it. */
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

/** What their names begin with. */
export const outflows = 'wallet:'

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
}

/** To an order the wallet says so also with "404". */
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
  if (cierreEstado !== 'NOK' && cierreEstado !== 'RECHAZADA') return {kind: 'nothing'}
  // A bank's words are meant for the person only beside one of these codes.
  const saidByBank = /^[123]$/.test(pantalla) ? cierreEstadoDescripcion : ''
  const message = isToBank ? saidByBank : cierreEstadoDescripcion || noReason
  return {kind: 'refused', refusal: {message, wasTakenOn: true, wayOut: waysOut[pantalla]}}
}

/** The money has moved, whatever else can be read. */
function movementOf(transaccion: unknown, pesos: number): WalletMovement {
  try {
    return readMovement(transaccion)
  } catch (error) {
    log.error('[outflowAdapter] unreadable movement ', error)
    const now = new Date()
    return readMovement({
      cierreEstado: 'OK',
      transaccionFechaEpoch: now.getTime() / 1000,
      transaccionFechaDatetime: now.toISOString(),
      transaccionMonto: pesos,
      moneda: 'CLP',
    })
  }
}
