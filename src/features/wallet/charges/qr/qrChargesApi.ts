import type {Answer} from '../../../../network/operation'
import {userDataState} from '../../../../session/appState'
import {payOnce, recall} from '../../../../session/payments/payment'
import {paymentInWords} from '../../../../session/payments/words'
import {record, text, whole, type Read} from '../../../../values/records'
import {changeWallet} from '../../changeWallet'
import {newOperationId, operationTime} from '../../operations/walletRoad'
import {askWallet} from '../../walletApi'
import {wallet} from '../../WalletStore'
import {noAnswer, qrChargeRoad, type QrFailure, type QrPayment} from './qrChargeRoad'

export type {QrPayment} from './qrChargeRoad'

/* Money that is asked for with a code: by who shows it, and by who scans it. */

const readQrCharge = record({
  /** What the code says. */
  deeplink: text,
  /** Seconds. */
  tiempo_caducidad: whole,
  mensajeId: text,
})

export type QrCharge = Read<typeof readQrCharge>

const quietly = {showLoading: false, showErrorDialog: false}

const unreadable = 'Lo sentimos ha ocurrido un error validando la información, inténtelo nuevamente.'

/** Asks for money from whoever scans the code. Nobody ever sees one whose answer was lost. */
export function requestQrCharge(monto: number, comentario: string): Promise<Answer<QrCharge>> {
  const charge = {
    cuentaId: wallet().personalAccount?.cuentaId ?? '',
    monto,
    moneda: 'CLP',
    mensajeOrigen: 'DRAVI',
    mensajeTipo: 'COBROQR',
    mensajeFecha: Math.floor(Date.now() / 1000),
    comentario,
    telefonoUsuario: String(userDataState.current.usuario.telefono),
  }
  return changeWallet('gateway_mensajes_crearqr', charge, 'again', {read: data => readQrCharge(data)})
}

const readDetails = record({
  mensajeId: text,
  monto: whole,
  mensajeEstado: text,
  nombreLegalCredito: text,
  comentario: text,
})

export type QrChargeDetails = Read<typeof readDetails>

/** What somebody else's code asks for, and the request that pays it, made when the code is read. */
export type ReadCharge = QrChargeDetails & {operationId: string; readAt: string}

const readState = record({mensajeEstado: text})

/** The person's own charge, once somebody has paid it. Nothing as long as that can't be said. */
export async function readOwnCharge(mensajeId: string, pin: string): Promise<QrChargeDetails | 'unpaid' | undefined> {
  const {code, data} = await askWallet('gateway_mensajes_leeqr', {mensajeId}, {...quietly, pin})
  if (code === '400') return 'unpaid'
  // A code that can't be used any more has perhaps been paid: that may be told as a refusal.
  if (code !== '200' && code !== '403') return undefined
  const {mensajeEstado} = readState(data)
  if (mensajeEstado === 'CERRADA_OK') return readDetails(data)
  return mensajeEstado === 'PROCESANDO' ? undefined : 'unpaid'
}

/** What somebody else's code asks the person for. */
export async function readChargeQrForPayer(mensajeId: string): Promise<ReadCharge | QrFailure> {
  const answer = await askWallet('gateway_mensajes_leeqr', {mensajeId}, {showErrorDialog: false})
  const {code, message: title, data} = answer
  if (!code) return {title: noAnswer, message: ''}
  try {
    if (code === '200') {
      return {...readDetails(data), operationId: newOperationId(), readAt: operationTime()}
    }
    if (code === '400') return {title, message: ''}
    if (code === '403') {
      const isBeingPaid = readState(data).mensajeEstado === 'PROCESANDO'
      return {
        title,
        message: isBeingPaid
          ? 'Por favor, no salgas de la app para continuar la transacción.'
          : 'Por favor, solicita un nuevo código.',
      }
    }
    return {title, message: code === '500' ? 'Por favor inténtalo más tarde.' : ''}
  } catch {
    return {title: unreadable, message: ''}
  }
}

const nameOf = (mensajeId: string) => `qr-charge:${mensajeId}`

/** Pays it once, however often the person tries; nothing when nobody knows yet whether it has been paid. */
export async function payQrCharge(
  charge: ReadCharge,
  pin: string,
): Promise<QrPayment | QrFailure | 'unsent' | undefined> {
  const {mensajeId, monto: pesos, comentario, operationId, readAt} = charge
  const data = {
    mensajeId,
    cuentaId: wallet().personalAccount?.cuentaId ?? '',
    monto: pesos,
    comentario,
    localOExterior: 'L',
    tipoFlujo: 'SINAJUSTE',
    transaccionSubTipo: 'COBROQR',
    transaccionFecha: readAt,
    telefonoUsuario: userDataState.current.usuario.telefono,
  }
  const outcome = await payOnce(qrChargeRoad, {
    what: nameOf(mensajeId),
    // Another try after a refusal is the same request.
    id: operationId,
    order: {operation: 'gateway_transferenciasinternas_preautorizar', data, pesos},
    total: pesos,
    words: paymentInWords(pesos),
    price: 'fixed',
    pin,
  })
  if (outcome.kind === 'paid') return outcome.receipt
  if (outcome.kind === 'refused') return outcome.refusal
  return outcome.kind === 'unsent' ? 'unsent' : undefined
}

/** For who scans a code again that they may have paid: how that ended, or "unclear"; nothing when they have not. */
export async function recallQrPayment(mensajeId: string, pin: string): Promise<QrPayment | 'unclear' | undefined> {
  const earlier = await recall(qrChargeRoad, nameOf(mensajeId), {pin})
  if (earlier.kind === 'paid') return earlier.receipt
  return earlier.kind === 'running' ? 'unclear' : undefined
}
