import {userDataState} from '../../../../session/appState'
import {pay, recallPayment, type PaymentState} from '../../../../session/payments/payment'
import {localTimeText} from '../../../../values/dates'
import {or, orEmpty, real, record, text, whole, type Read} from '../../../../values/records'
import {namesOf, newOperationId} from '../../operations/operationIds'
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

/** Asks for money from whoever scans the code; a text says why there is none. */
export async function requestQrCharge(monto: number, comentario: string): Promise<QrCharge | string> {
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
  const {code, message, data} = await askWallet('gateway_mensajes_crearqr', charge, {showErrorDialog: false})
  if (!code) return noAnswer
  if (code !== '200') return message
  try {
    return readQrCharge(data)
  } catch {
    return unreadable
  }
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
      const readAt = localTimeText(new Date()).replace(/\D/g, '')
      return {...readDetails(data), operationId: newOperationId(), readAt}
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

const nameOf = (mensajeId: string) => `qr-charge:${mensajeId}`
const waits = {every: 500, within: 30_000, silences: {most: 10}}

/** Pays it once, however often the person tries; nothing when nobody knows yet whether it has been paid. */
export async function payQrCharge(charge: ReadCharge, pin: string): Promise<QrPayment | QrFailure | undefined> {
  const {mensajeId, monto, comentario, operationId, readAt} = charge
  const outcome = await pay<QrPayment, QrFailure>({
    what: nameOf(mensajeId),
    // Another try after a refusal is the same request.
    newId: () => operationId,
    async send(id) {
      const payment = {
        mensajeId,
        cuentaId: wallet().personalAccount?.cuentaId ?? '',
        ...namesOf(id),
        monto,
        comentario,
        moneda: 'CLP',
        localOExterior: 'L',
        transaccionOrigen: 'DRAVI',
        tipoFlujo: 'SINAJUSTE',
        transaccionSubTipo: 'COBROQR',
        transaccionFecha: readAt,
        telefonoUsuario: userDataState.current.usuario.telefono,
      }
      const answer = await askWallet('gateway_transferenciasinternas_preautorizar', payment, {...quietly, pin})
      const {code, message: title, data, isCertain} = answer
      if (!isCertain) {
        // Turned away at the door, with a PIN or a session that no longer counts.
        const isRefused = code === '403' || code === '404'
        return isRefused ? {kind: 'refused', refusal: {title: noAnswer, message: ''}} : {kind: 'running'}
      }
      if (code === '200') return judge(data, monto)
      const message =
        code === '500' ? 'La cuenta de destino no se encuentra disponible. Por favor inténtalo más tarde.' : ''
      return {kind: 'refused', refusal: {title, message}}
    },
    ask: id => askForEnd(id, monto, pin),
    ...waits,
  })
  if (outcome.kind === 'running') return undefined
  return outcome.kind === 'paid' ? outcome.receipt : outcome.refusal
}

/** For who scans a code again that they may have paid: how that ended, or "unclear"; nothing when they have not. */
export async function recallQrPayment(mensajeId: string, pin: string): Promise<QrPayment | 'unclear' | undefined> {
  const ask = (id: string) => askForEnd(id, 0, pin)
  const outcome = await recallPayment<QrPayment, QrFailure>({what: nameOf(mensajeId), ask, ...waits})
  return outcome?.kind === 'running' ? 'unclear' : outcome?.receipt
}

async function askForEnd(id: string, monto: number, pin: string): Promise<PaymentState<QrPayment, QrFailure>> {
  const options = {...quietly, timeout: 4, pin}
  const answer = await askWallet('gateway_transferenciasinternas_consultar', namesOf(id), options)
  if (!answer.isCertain) return {kind: 'running', isSilent: true}
  if (answer.code === '404') return {kind: 'unknown'}
  return answer.code === '200' ? judge(answer.data, monto) : {kind: 'running'}
}

/** Only what says so is paid, or refused. */
function judge(data: unknown, monto: number): PaymentState<QrPayment, QrFailure> {
  try {
    const {estado, cierreEstado, descripcion} = readEnd(data)
    if (estado === 'NOK' || cierreEstado === 'NOK') {
      return {kind: 'refused', refusal: {title: 'No fue posible realizar el pago', message: descripcion}}
    }
    if (estado !== 'OK' && cierreEstado !== 'OK') return {kind: 'running'}
    const payment = readPayment(data)
    payment.transaccion.transaccionMonto ||= monto
    return {kind: 'paid', receipt: payment}
  } catch {
    return {kind: 'running'}
  }
}
