import type {Answer} from '../../../../network/operation'
import {userDataState} from '../../../../session/appState'
import {pay, recallPayment, type PaymentState} from '../../../../session/payments/payment'
import {or, orEmpty, real, record, text, whole, type Read} from '../../../../values/records'
import {changeWallet} from '../../changeWallet'
import {followedOutflow, newOperationId, operationTime} from '../../operations/followedOutflow'
import {askWallet} from '../../walletApi'
import {wallet} from '../../WalletStore'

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

const noAnswer = 'Lo sentimos, ha ocurrido un error, intente nuevamente.'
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

/** The person's own charge once somebody has paid it. */
export async function readPaidCharge(mensajeId: string, pin: string): Promise<QrChargeDetails | undefined> {
  const {code, data} = await askWallet('gateway_mensajes_leeqr', {mensajeId}, {...quietly, pin})
  // A code that has been paid can't be used any more: that may be told as a refusal.
  if (code !== '200' && code !== '403') return undefined
  const charge = readDetails(data)
  return charge.mensajeEstado === 'CERRADA_OK' ? charge : undefined
}

export type QrFailure = {title: string; message: string}

const readState = record({mensajeEstado: text})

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

const optionalText = or(text, '')

/** That it was paid is certain before anything else can be read. */
const readPayment = record({
  estado: or(text, 'OK'),
  descripcion: optionalText,
  transaccion: orEmpty(
    record({
      transaccionMonto: or(real, 0),
      transaccionCodigoAutorizacion: optionalText,
      /** Shown as it comes. */
      transaccionFechaDatetime: optionalText,
      glosa: orEmpty(
        record({
          tipoMovimiento: optionalText,
          haciaTitulo: optionalText,
          haciaSubTitulo: optionalText,
          haciaDetalle: optionalText,
          desdeTitulo: optionalText,
          desdeSubTitulo: optionalText,
          desdeDetalle: optionalText,
        }),
      ),
    }),
  ),
})

export type QrPayment = Read<typeof readPayment>

const readEnd = record({estado: optionalText, cierreEstado: optionalText, descripcion: optionalText})

const followed = (mensajeId: string, pin: string, monto = 0, data = {}) =>
  followedOutflow<QrPayment, QrFailure>({
    what: `qr-charge:${mensajeId}`,
    operation: 'gateway_transferenciasinternas_preautorizar',
    data,
    pin,
    judgeStart(answer) {
      const {code, message: title, isCertain} = answer
      if (!isCertain) return {kind: 'refused', refusal: {title: noAnswer, message: ''}}
      if (code === '200') return judge(answer.data, monto)
      const message =
        code === '500' ? 'La cuenta de destino no se encuentra disponible. Por favor inténtalo más tarde.' : ''
      return {kind: 'refused', refusal: {title, message}}
    },
    judgeEnd: end => judge(end, monto),
  })

/** Pays it once, however often the person tries; nothing when nobody knows yet whether it has been paid. */
export async function payQrCharge(charge: ReadCharge, pin: string): Promise<QrPayment | QrFailure | undefined> {
  const {mensajeId, monto, comentario, operationId, readAt} = charge
  const data = {
    mensajeId,
    cuentaId: wallet().personalAccount?.cuentaId ?? '',
    monto,
    comentario,
    localOExterior: 'L',
    tipoFlujo: 'SINAJUSTE',
    transaccionSubTipo: 'COBROQR',
    transaccionFecha: readAt,
    telefonoUsuario: userDataState.current.usuario.telefono,
  }
  // Another try after a refusal is the same request.
  const outcome = await pay({...followed(mensajeId, pin, monto, data), newId: () => operationId})
  if (outcome.kind === 'running') return undefined
  return outcome.kind === 'paid' ? outcome.receipt : outcome.refusal
}

/** For who scans a code again that they may have paid: how that ended, or "unclear"; nothing when they have not. */
export async function recallQrPayment(mensajeId: string, pin: string): Promise<QrPayment | 'unclear' | undefined> {
  const outcome = await recallPayment(followed(mensajeId, pin))
  return outcome?.kind === 'running' ? 'unclear' : outcome?.receipt
}

/** Only what says so is paid, or refused. */
function judge(data: unknown, monto: number): PaymentState<QrPayment, QrFailure> {
  const {estado, cierreEstado, descripcion} = readEnd(data)
  if (estado === 'NOK' || cierreEstado === 'NOK') {
    return {kind: 'refused', refusal: {title: 'No fue posible realizar el pago', message: descripcion}}
  }
  if (estado !== 'OK' && cierreEstado !== 'OK') return {kind: 'running'}
  const payment = readPayment(data)
  payment.transaccion.transaccionMonto ||= monto
  return {kind: 'paid', receipt: payment}
}
