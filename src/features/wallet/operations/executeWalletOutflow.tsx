import {ask} from '../../../design/questions'
import {log} from '../../../platform/log'
import {pay, type PaymentState} from '../../../session/payments/payment'
import type {TransactionType} from '../../../values/enumerations'
import {or, record, text} from '../../../values/records'
import {pesos as inPesos} from '../../../values/thousands'
import {PaymentWaiting} from '../../payments'
import {requestPinFromUser} from '../../pin'
import {leaveClosedWallet} from '../accountStates/leaveClosedWallet'
import type {WalletAnswer} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import {returnToWalletHome, wallet} from '../WalletStore'
import {followedOutflow, type OutflowOperation} from './followedOutflow'
import {logStartOfOutflow, logTransactionAnswer} from './outflowEvents'
import {tellItTakesLong} from './tellItTakesLong'

export type WalletOutflow = {
  type: TransactionType
  operation: OutflowOperation
  /** Who gets the money. */
  what: string
  pesos: number
  /** What the operation needs, beside the amount. */
  data: Record<string, unknown>
  /** Where the money goes, when that is a bank. */
  bank?: string
  /** Somebody waits for the money outside the wallet: after a long wait they stay where they are. */
  staysHere?: boolean
  /** What is said of a refusal that gives no reason. */
  unexplained?: string
}

type OutflowRefusal = {
  message: string
  /** The wallet had taken the operation on before. */
  wasTakenOn?: boolean
  /** What may help, as the wallet sees it. */
  wayOut?: 'retry' | 'edit'
}

export type OutflowOutcome =
  | {kind: 'done'; movement: WalletMovement}
  /** Nothing has moved. */
  | {kind: 'refused'; refusal: OutflowRefusal}
  /** The person has left, or has been told all there is to say: there is nothing to do. */
  | {kind: 'over'}

type State = PaymentState<WalletMovement, OutflowRefusal | 'closed'>

const readEnd = record({
  cierreEstado: or(text, ''),
  cierreEstadoDescripcion: or(text, ''),
  transaccionEstado: or(text, 'CERRADA'),
  pantalla: or(text, ''),
  transaccion: value => value,
})

const noReason = 'No se ha podido realizar la transacción'

/** Moves money with the person's PIN, and waits until the wallet has told the end of it. */
export async function executeWalletOutflow(outflow: WalletOutflow): Promise<OutflowOutcome> {
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return {kind: 'over'}
  const waiting = ask(
    () => <PaymentWaiting title="Estamos procesando tu operación" text="Por favor, no salgas de la app." />,
    'page',
  )
  const {operation, what, pesos, data} = outflow
  const outcome = await pay({
    ...followedOutflow<WalletMovement, OutflowRefusal | 'closed'>({
      what: `wallet:${operation}:${what}`,
      operation,
      data: {monto: pesos, ...data},
      pin,
      judgeStart: answer => judgeStart(outflow, answer),
      judgeEnd: end => judgeEnd(outflow, end),
    }),
    choice: inPesos(pesos),
  })
  waiting.close()
  // What is unclear may have moved the money too.
  if (outcome.kind !== 'refused') void wallet().refresh()
  if (outcome.kind === 'paid') return {kind: 'done', movement: outcome.receipt}
  if (outcome.kind === 'earlier') {
    // Who wants another amount can go on with it.
    if (outcome.choice === inPesos(pesos) && !outflow.staysHere) returnToWalletHome()
  } else if (outcome.kind === 'running') {
    await tellItTakesLong()
    if (!outflow.staysHere) returnToWalletHome()
  } else if (outcome.refusal === 'closed') await leaveClosedWallet()
  else return {kind: 'refused', refusal: outcome.refusal}
  return {kind: 'over'}
}

function judgeStart(outflow: WalletOutflow, {code, message, isCertain, data}: WalletAnswer): State {
  const {type, pesos, bank = '', unexplained = noReason} = outflow
  const reported = {type, pesos, bank}
  if (isCertain && code === '200') {
    const {estado, descripcion} = record({estado: or(text, 'OK'), descripcion: or(text, '')})(data ?? {})
    logStartOfOutflow(reported, estado === 'OK', descripcion)
    return {kind: 'running'}
  }
  if (isCertain) void logTransactionAnswer(reported, message)
  else logStartOfOutflow(reported, false, '')
  return {kind: 'refused', refusal: code === '404' ? 'closed' : {message: message || unexplained}}
}

const waysOut: Record<string, OutflowRefusal['wayOut']> = {'1': 'retry', '2': 'edit'}

function judgeEnd({operation, pesos}: WalletOutflow, data: unknown): State {
  const {cierreEstado, cierreEstadoDescripcion, transaccionEstado, pantalla, transaccion} = readEnd(data)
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
    log.error('[executeWalletOutflow] unreadable movement ', error)
    const now = new Date()
    return readMovement({
      cierreEstado: 'OK',
      transaccionFechaEpoch: now.getTime() / 1000,
      transaccionFechaDatetime: now.toISOString(),
      transaccionMonto: pesos,
      moneda: 'CLP',
      transaccionCodigoAutorizacion: '',
      transaccionTipo: '',
      transaccionSubTipo: '',
      transaccionOrigen: '',
      glosa: {titulo: '', subTitulo: '', tipoMovimiento: ''},
    })
  }
}
