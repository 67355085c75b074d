import {generateTransactionId} from '../../../../network/transactionId'
import {userDataState} from '../../../../session/appState'
import {pay} from '../../../../session/payments/payment'
import {localTimeText} from '../../../../values/dates'
import {or, real, record, text, whole, type Read} from '../../../../values/records'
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

const noAnswer = 'Lo sentimos, ha ocurrido un error, intente nuevamente.'
const unreadable = 'Lo sentimos ha ocurrido un error validando la información, inténtelo nuevamente.'

/** Asks for money from whoever scans the code; a text says why there is none. */
export async function requestQrCharge(monto: number, comentario: string, pin: string): Promise<QrCharge | string> {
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
  const {code, message, data} = await askWallet('gateway_mensajes_crearqr', charge, pin, {showErrorDialog: false})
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

/** The person's own charge once somebody has paid it. */
export async function readPaidCharge(mensajeId: string, pin: string): Promise<QrChargeDetails | undefined> {
  const options = {showLoading: false, showErrorDialog: false}
  const {code, data} = await askWallet('gateway_mensajes_leeqr', {mensajeId}, pin, options)
  // A code that has been paid can't be used any more: that may be told as a refusal.
  if (code !== '200' && code !== '403') return undefined
  const charge = readDetails(data)
  return charge.mensajeEstado === 'CERRADA_OK' ? charge : undefined
}

export type QrFailure = {title: string; message: string}

const readState = record({mensajeEstado: text})

/** What somebody else's code asks the person for. */
export async function readChargeQrForPayer(mensajeId: string, pin: string): Promise<QrChargeDetails | QrFailure> {
  const {
    code,
    message: title,
    data,
  } = await askWallet('gateway_mensajes_leeqr', {mensajeId}, pin, {
    showErrorDialog: false,
  })
  if (!code) return {title: noAnswer, message: ''}
  try {
    if (code === '200') return readDetails(data)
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

const readPayment = record({
  estado: or(text, 'OK'),
  descripcion: or(text, ''),
  transaccion: record({
    transaccionMonto: real,
    transaccionCodigoAutorizacion: text,
    /** Shown as it comes. */
    transaccionFechaDatetime: text,
    glosa: record({
      tipoMovimiento: text,
      haciaTitulo: text,
      haciaSubTitulo: text,
      haciaDetalle: text,
      desdeTitulo: text,
      desdeSubTitulo: text,
      desdeDetalle: text,
    }),
  }),
})

export type QrPayment = Read<typeof readPayment>

const readRefusal = record({estado: or(text, ''), cierreEstado: or(text, ''), descripcion: or(text, '')})

/** Two ids name an operation; the second one is shorter. */
const newIds = () => `${generateTransactionId()} ${generateTransactionId().slice(0, 30)}`
const idsOf = (ids: string) => {
  const [transaccionId, transaccionCodigo] = ids.split(' ')
  return {transaccionId, transaccionCodigo}
}

/** Pays it once, however often the person tries; nothing when nobody knows yet whether it has been paid. */
export async function payQrCharge(charge: QrChargeDetails, pin: string): Promise<QrPayment | QrFailure | undefined> {
  const {mensajeId, monto, comentario} = charge
  const outcome = await pay<QrPayment, QrFailure>({
    what: `qr-charge:${mensajeId}`,
    newId: newIds,
    async send(ids) {
      const payment = {
        mensajeId,
        cuentaId: wallet().personalAccount?.cuentaId ?? '',
        ...idsOf(ids),
        monto,
        comentario,
        moneda: 'CLP',
        localOExterior: 'L',
        transaccionOrigen: 'DRAVI',
        tipoFlujo: 'SINAJUSTE',
        transaccionSubTipo: 'COBROQR',
        transaccionFecha: localTimeText(new Date()).replace(/\D/g, ''),
        telefonoUsuario: userDataState.current.usuario.telefono,
      }
      const options = {showErrorDialog: false}
      const answer = await askWallet('gateway_transferenciasinternas_preautorizar', payment, pin, options)
      const {code, message: title, data, isCertain} = answer
      if (!isCertain) {
        // Turned away at the door, with a PIN or a session that no longer counts.
        const isRefused = code === '403' || code === '404'
        return isRefused ? {kind: 'refused', refusal: {title: noAnswer, message: ''}} : {kind: 'running'}
      }
      if (code === '200') return judge(data)
      const message =
        code === '500' ? 'La cuenta de destino no se encuentra disponible. Por favor inténtalo más tarde.' : ''
      return {kind: 'refused', refusal: {title, message}}
    },
    async ask(ids) {
      const options = {showLoading: false, showErrorDialog: false, timeout: 4}
      const query = idsOf(ids)
      const answer = await askWallet('gateway_transferenciasinternas_consultar', query, pin, options)
      if (!answer.isCertain) return {kind: 'running'}
      if (answer.code === '404') return {kind: 'unknown'}
      return answer.code === '200' ? judge(answer.data) : {kind: 'running'}
    },
    every: 500,
    within: 30_000,
  })
  if (outcome.kind === 'running') return undefined
  return outcome.kind === 'paid' ? outcome.receipt : outcome.refusal
}

function judge(data: unknown) {
  try {
    const {estado, cierreEstado, descripcion} = readRefusal(data)
    if (estado === 'NOK' || cierreEstado === 'NOK') {
      const refusal = {title: 'No fue posible realizar el pago', message: descripcion}
      return {kind: 'refused', refusal} as const
    }
    return {kind: 'paid', receipt: readPayment(data)} as const
  } catch {
    return {kind: 'running'} as const
  }
}
