import {ask} from '../../../design/questions'
import {log} from '../../../platform/log'
import {pay, type PaymentState} from '../../../session/payments/payment'
import {localTimeText} from '../../../values/dates'
import type {TransactionType} from '../../../values/enumerations'
import {or, record, text} from '../../../values/records'
import {pesos as inPesos} from '../../../values/thousands'
import {PaymentWaiting} from '../../payments'
import {requestPinFromUser} from '../../pin'
import {leaveClosedWallet} from '../accountStates/leaveClosedWallet'
import {askWallet} from '../walletApi'
import {readMovement, type WalletMovement} from '../walletData'
import {returnToWalletHome, wallet} from '../WalletStore'
import {logStartOfOutflow, logTransactionAnswer} from './outflowEvents'
import {namesOf, newOperationId} from './operationIds'
import {tellItTakesLong} from './tellItTakesLong'

/** What starts an operation, and what then tells its end. */
const statusOperations = {
  /** Into the wallet from a card. */
  gateway_ingresosmotorpagodravi_crear: 'gateway_ingresosmotorpagodravi_consultar',
  /** To a bank account. */
  gateway_egresoscca_crear: 'gateway_egresoscca_consultar',
  /** To another wallet. */
  gateway_transferenciasinternas_preautorizar: 'gateway_transferenciasinternas_consultar',
}

export type WalletOutflow = {
  type: TransactionType
  operation: keyof typeof statusOperations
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
const quietly = {showLoading: false, showErrorDialog: false}

/** Moves money with the person's PIN, and waits until the wallet has told the end of it. */
export async function executeWalletOutflow(outflow: WalletOutflow): Promise<OutflowOutcome> {
  const {pinStatus, pin} = await requestPinFromUser()
  if (pinStatus !== 'valid') return {kind: 'over'}
  const waiting = ask(
    () => <PaymentWaiting title="Estamos procesando tu operación" text="Por favor, no salgas de la app." />,
    'page',
  )
  const outcome = await pay({
    what: `wallet:${outflow.operation}:${outflow.what}`,
    choice: inPesos(outflow.pesos),
    newId: newOperationId,
    send: id => start(outflow, id, pin),
    ask: id => askForEnd(outflow, id, pin),
    every: 500,
    within: 30_000,
    silences: {most: 10},
  })
  waiting.close()
  // What is unclear may have moved the money too.
  if (outcome.kind !== 'refused') void wallet().refresh()
  if (outcome.kind === 'paid') return {kind: 'done', movement: outcome.receipt}
  if (outcome.kind === 'earlier') {
    // Who wants another amount can go on with it.
    if (outcome.choice === inPesos(outflow.pesos) && !outflow.staysHere) returnToWalletHome()
  } else if (outcome.kind === 'running') {
    await tellItTakesLong()
    if (!outflow.staysHere) returnToWalletHome()
  } else if (outcome.refusal === 'closed') await leaveClosedWallet()
  else return {kind: 'refused', refusal: outcome.refusal}
  return {kind: 'over'}
}

async function start(outflow: WalletOutflow, id: string, pin: string) {
  const {type, operation, pesos, data, bank = '', unexplained = noReason} = outflow
  const request = {
    moneda: 'CLP',
    transaccionOrigen: 'DRAVI',
    ...namesOf(id),
    transaccionFecha: localTimeText(new Date()).replace(/\D/g, ''),
    monto: pesos,
    ...data,
  }
  const {code, message, isCertain, data: answer} = await askWallet(operation, request, {...quietly, pin})
  const reported = {type, pesos, bank}
  if (isCertain && code === '200') {
    const {estado, descripcion} = record({estado: or(text, 'OK'), descripcion: or(text, '')})(answer ?? {})
    logStartOfOutflow(reported, estado === 'OK', descripcion)
    return running
  }
  const isTurnedAway = code === '403' || code === '404'
  if (!isCertain) logStartOfOutflow(reported, false, '')
  // It may have been carried out, though nobody has said so.
  if (!isCertain && !isTurnedAway) return running
  if (isCertain) void logTransactionAnswer(reported, message)
  const refusal = code === '404' ? 'closed' : {message: message || unexplained}
  return {kind: 'refused', refusal} satisfies State
}

const running = {kind: 'running'} as const satisfies State

const waysOut: Record<string, OutflowRefusal['wayOut']> = {'1': 'retry', '2': 'edit'}

async function askForEnd({operation, pesos}: WalletOutflow, id: string, pin: string): Promise<State> {
  const options = {...quietly, timeout: 4, pin}
  const {code, isCertain, data} = await askWallet(statusOperations[operation], namesOf(id), options)
  if (!isCertain) return {kind: 'running', isSilent: true}
  if (code === '404') return {kind: 'unknown'}
  if (code !== '200') return running
  const isToBank = operation === 'gateway_egresoscca_crear'
  try {
    const {cierreEstado, cierreEstadoDescripcion, transaccionEstado, pantalla, transaccion} = readEnd(data)
    const isClosed = transaccionEstado === 'CERRADA'
    if (cierreEstado === 'OK') {
      // Until the operation is closed, the bank may still send the money back.
      if (!isClosed && isToBank) return running
      return {kind: 'paid', receipt: movementOf(transaccion, pesos)}
    }
    if (cierreEstado !== 'NOK' && !(cierreEstado && isClosed)) return running
    // A bank's words are meant for the person only beside one of these codes.
    const saidByBank = /^[123]$/.test(pantalla) ? cierreEstadoDescripcion : ''
    const message = isToBank ? saidByBank : cierreEstadoDescripcion || noReason
    return {kind: 'refused', refusal: {message, wasTakenOn: true, wayOut: waysOut[pantalla]}}
  } catch {
    return running
  }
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
