/*
 * Lets the user charge through a QR code: one function creates the code, and the other polls until
 * somebody has paid it. The `QrCharge` from the first is the input of the second, which needs its
 * id and its validity. Creation reports a failure as text for the user, while polling reports only
 * success, through a callback.
 */
import {poll, type Poll} from '../../../network/poll'
import {userDataState} from '../../../session/appState'
import {record, text, whole, type Read} from '../../../values/records'
import {getSavedPinOrAsk} from '../../pin'
import {askWallet} from '../walletApi'
import {wallet} from '../WalletStore'

const readQrCharge = record({
  /** What the code says. */
  deeplink: text,
  /** Seconds. */
  tiempo_caducidad: whole,
  mensajeId: text,
})

export type QrCharge = Read<typeof readQrCharge>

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
  if (!code) return 'Lo sentimos, ha ocurrido un error, intente nuevamente.'
  if (code !== '200') return message
  try {
    return readQrCharge(data)
  } catch {
    return 'Lo sentimos ha ocurrido un error validando la información, inténtelo nuevamente.'
  }
}

const readPaidCharge = record({mensajeId: text, mensajeEstado: text, monto: whole, comentario: text})

export type PaidCharge = Read<typeof readPaidCharge>

/** Asks once a second, as long as the code is valid, whether somebody has paid. */
export function followQrCharge({mensajeId, tiempo_caducidad}: QrCharge, onPaid: (charge: PaidCharge) => void): Poll {
  const options = {showLoading: false, showErrorDialog: false}
  const askOnce = async () => {
    const {pinStatus, pin} = await getSavedPinOrAsk()
    // Without a valid PIN the polling ends, and `onPaid` isn't called.
    if (pinStatus !== 'valid') return 'done'
    const {code, data} = await askWallet('gateway_mensajes_leeqr', {mensajeId}, pin, options)
    const charge = code === '200' ? readPaidCharge(data) : undefined
    // A response with another code leaves `charge` undefined, so it leads to another round just as
    // an unpaid charge does.
    if (charge?.mensajeEstado !== 'CERRADA_OK') return 'again'
    onPaid(charge)
    return 'done'
  }
  // The window is in milliseconds: a code valid for 120 seconds is followed for 120000. A validity
  // of 0 still gives a window of 1.
  return poll(askOnce, {every: 1000, within: Math.max(1, tiempo_caducidad * 1000)})
}
