import {log} from '@/platform/log'
import type {PaymentState} from '@/session/payments/paymentAdapter'
import type {TransactionType} from '@/values/enumerations'
import {optional, or, record, text} from '@/values/records'
import {sessionClosed} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import {logStartOfOutflow, logTransactionAnswer} from './outflowEvents'
import {walletAdapterWith, type Answered, type WalletOrder} from './walletAdapter'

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

type State = PaymentState<WalletMovement, OutflowRefusal | 'closed'>

const start = record({estado: optional(text), descripcion: or(text, '')})
const readStart = or(start, start({}))

const readEnd = record({
  cierreEstado: optional(text),
  cierreEstadoDescripcion: or(text, ''),
  transaccionEstado: optional(text),
  pantalla: or(text, ''),
  transaccion: value => value,
})

const noReason = 'No se ha podido realizar la transacción'

/** What their names begin with. */
export const outflows = 'wallet:'

/** Transfers, withdrawals, top-ups by card and payments to contacts. */
export const outflowAdapter = walletAdapterWith<OutflowOrder, WalletMovement, OutflowRefusal | 'closed'>({
  isOnce: false,
  judgeStart,
  judgeEnd,
})

const reportedOf = ({type, pesos, bank = ''}: OutflowOrder) => ({type, pesos, bank})

function judgeStart(order: OutflowOrder, answer: Answered): State {
  const {unexplained = noReason} = order
  const reported = reportedOf(order)
  if (answer.kind === 'answer') {
    const {estado, descripcion} = readStart(answer.data)
    logStartOfOutflow(reported, estado === 'OK', descripcion)
    return {kind: 'running'}
  }
  const {code, message} = answer
  if (message) logTransactionAnswer(reported, message)
  else logStartOfOutflow(reported, false, '')
  return {kind: 'refused', refusal: code === sessionClosed ? 'closed' : {message: message || unexplained}}
}

const waysOut: Record<string, OutflowRefusal['wayOut']> = {'1': 'retry', '2': 'edit'}

function judgeEnd(order: OutflowOrder, data: unknown, isFirst: boolean): State {
  const {operation, pesos} = order
  const {cierreEstado, cierreEstadoDescripcion, transaccionEstado, pantalla, transaccion} = readEnd(data)
  if (isFirst) logStartOfOutflow(reportedOf(order), true, '')
  const isToBank = operation === 'gateway_egresoscca_crear'
  // Until the operation is closed, the bank may still send the money back.
  const isUnderWay = !cierreEstado || (cierreEstado === 'OK' && isToBank && transaccionEstado !== 'CERRADA')
  if (isUnderWay) return {kind: 'running'}
  if (cierreEstado === 'OK') return {kind: 'paid', receipt: movementOf(transaccion, pesos)}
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
