import {resultOf, type Answer} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {payOnce} from '@/session/payments/payment'
import {recall} from '@/session/payments/recall'
import {paymentInWords} from '@/session/payments/words'
import {nonEmptyText, or, record, text, whole, type Read} from '@/values/records'
import {changeWallet, leaveIfClosed} from '../../changeWallet'
import type {Unclear} from '../../operations/tellItTakesLong'
import {newOperationId, operationTime} from '../../operations/walletAdapter'
import {askGateway} from '../../walletApi'
import {wallet} from '../../WalletStore'
import {noAnswer, qrChargeAdapter, type QrFailure, type QrPayment} from './qrChargeAdapter'

export type {QrPayment} from './qrChargeAdapter'

/* QR charges: one user shows a code, another one scans it and pays. */

const readQrCharge = record({
  /** The content of the QR code. */
  deeplink: text,
  /** Seconds. */
  tiempo_caducidad: whole,
  mensajeId: text,
})

export type QrCharge = Read<typeof readQrCharge> & {/** Milliseconds since 1970. */ expiresAt: number}

const unreadable = 'Lo sentimos ha ocurrido un error validando la información, inténtelo nuevamente.'

/** Creates a QR charge. A code whose response was lost is never shown, so the request can be sent again. */
export function requestQrCharge(monto: number, comentario: string): Promise<Answer<QrCharge>> {
  const charge = {
    cuentaId: wallet().personalAccount?.cuentaId ?? '',
    monto,
    moneda: 'CLP',
    mensajeOrigen: 'DRAVI',
    mensajeTipo: 'COBROQR',
    mensajeFecha: Math.floor(Date.now() / 1000),
    comentario,
    telefonoUsuario: userDataState.phone,
  }
  return changeWallet('gateway_mensajes_crearqr', charge, 'anyResponse', {
    read: data => {
      const created = readQrCharge(data)
      return {...created, expiresAt: Date.now() + created.tiempo_caducidad * 1000}
    },
  })
}

const readDetails = record({
  mensajeId: text,
  monto: whole,
  mensajeEstado: text,
  /** Legal name of the recipient, without whom nobody should pay. */
  nombreLegalCredito: nonEmptyText,
  comentario: or(text, ''),
})

export type QrChargeDetails = Read<typeof readDetails>

/** Another user's charge, with the ids and the time for the request that pays it. */
export type ReadCharge = QrChargeDetails & {operationId: string; readAt: string}

/** Code of a charge that is already paid or being paid. */
const notPayable = '403'

const readQr = <Data>(
  mensajeId: string,
  read: (data: unknown, said: {code: string; message: string}) => Data,
  options: {pin?: string; showLoading?: boolean},
) => askGateway('gateway_mensajes_leeqr', {mensajeId}, read, {accepts: code => code === notPayable, ...options})

const readState = record({mensajeEstado: nonEmptyText})

/** Returns whether the user's own charge was paid, or `undefined` while that is unknown. */
export async function readOwnCharge(mensajeId: string, pin: string): Promise<'paid' | 'unpaid' | undefined> {
  const read = (data: unknown) => {
    const {mensajeEstado} = readState(data)
    if (mensajeEstado === 'CERRADA_OK') return 'paid'
    return mensajeEstado === 'PROCESANDO' ? undefined : 'unpaid'
  }
  const answer = await readQr(mensajeId, read, {pin})
  return answer.kind === 'refused' && answer.code === '400' ? 'unpaid' : resultOf(answer)
}

/** Loads another user's charge, or why it can't be paid. */
export async function readChargeQrForPayer(mensajeId: string): Promise<ReadCharge | QrFailure> {
  const read = (data: unknown, {code, message: title}: {code: string; message: string}): ReadCharge | QrFailure => {
    try {
      if (code !== notPayable) return {...readDetails(data), operationId: newOperationId(), readAt: operationTime()}
      const isBeingPaid = readState(data).mensajeEstado === 'PROCESANDO'
      return {
        title,
        message: isBeingPaid
          ? 'Por favor, no salgas de la app para continuar la transacción.'
          : 'Por favor, solicita un nuevo código.',
      }
    } catch {
      return {title: unreadable, message: ''}
    }
  }
  const answer = await leaveIfClosed(await readQr(mensajeId, read, {showLoading: true}))
  if (answer.kind === 'answer') return answer.data
  if (answer.kind === 'lost') return {title: noAnswer, message: ''}
  const {code, message: title} = answer
  return {title: title || noAnswer, message: code === '500' ? 'Por favor inténtalo más tarde.' : ''}
}

const nameOf = (mensajeId: string) => `qr-charge:${mensajeId}`

/** Pays a charge. Further calls for the same charge never pay it twice. */
export async function payQrCharge(
  charge: ReadCharge,
  pin: string,
): Promise<QrPayment | QrFailure | 'notPaid' | Unclear> {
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
  const outcome = await payOnce(qrChargeAdapter, {
    what: nameOf(mensajeId),
    // After a refusal, the user's next attempt sends the same request.
    id: operationId,
    order: {operation: 'gateway_transferenciasinternas_preautorizar', data, pesos},
    total: pesos,
    words: paymentInWords(pesos),
    price: 'fixed',
    pin,
  })
  if (outcome.kind === 'paid') return outcome.receipt
  if (outcome.kind === 'refused') {
    // The balance may be lower than the one that the page knows.
    void wallet().refreshQuietly()
    return outcome.refusal
  }
  return outcome.kind === 'notPaid' ? 'notPaid' : {kind: 'unclear', message: outcome.message}
}

/** Looks for an earlier payment of the same code. Returns `undefined` when there was none. */
export async function findEarlierQrPayment(mensajeId: string, pin: string): Promise<QrPayment | Unclear | undefined> {
  const earlier = await recall(qrChargeAdapter, nameOf(mensajeId), {pin})
  if (earlier.kind === 'paid') return earlier.receipt
  return earlier.kind === 'running' ? {kind: 'unclear', message: earlier.message} : undefined
}
