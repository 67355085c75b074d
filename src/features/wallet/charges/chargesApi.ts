import {userDataState} from '../../../session/appState'
import {pay} from '../../../session/payments/payment'
import {yearMonthDay} from '../../../values/dates'
import {listOrEmpty, or, record, text} from '../../../values/records'
import {fetchMessages} from './messages/messagesApi'
import {pesos} from '../../../values/thousands'
import {askWallet} from '../walletApi'
import {wallet} from '../WalletStore'
import type {Share} from './chargeAmount'

const quietly = {showLoading: false, showErrorDialog: false}
const ownPhone = () => String(userDataState.current.usuario.telefono)

export type ChargeOrder = {
  /** What each of the others is to pay. */
  shares: Share[]
  comment: string
}

/** Asks people for money. "told" when they had been asked before, of which the person knows; "unclear" when nobody knows whether they have been asked: another try finds that out first. */
export async function sendCharges(
  {shares, comment}: ChargeOrder,
  pin: string,
): Promise<'sent' | 'told' | 'unclear' | {complaint: string}> {
  const telefonosDebito = shares.map(({phone, pesos, name}) => ({telefono: phone, monto: pesos, alias: name}))
  const outcome = await pay<undefined, string>({
    what: `charge:${JSON.stringify([telefonosDebito, comment])}`,
    choice: pesos(shares.reduce((sum, share) => sum + share.pesos, 0)),
    newId: () => String(Math.round(Date.now() / 1000)),
    async send(at) {
      const charge = {
        cuentaId: wallet().personalAccount?.cuentaId,
        monto: shares.reduce((sum, {pesos}) => sum + pesos, 0),
        moneda: 'CLP',
        telefonosDebito,
        comentario: comment,
        mensajeOrigen: 'DRAVI',
        mensajeTipo: 'COBRO',
        mensajeFecha: Number(at),
      }
      const {code, message, isCertain} = await askWallet('gateway_mensajes_crear', charge, pin, quietly)
      if (code === '200' && isCertain) return {kind: 'paid', receipt: undefined}
      // Nobody shall be asked twice because an answer was lost.
      if (!isCertain && code !== '403' && code !== '404') return {kind: 'running'}
      return {kind: 'refused', refusal: message}
    },
    async ask(at) {
      const history = await fetchMessages(pin)
      if (history === 'failed') return {kind: 'running'}
      const wasAsked = ({phone, pesos}: Share) =>
        [...history.cobrosPendientes, ...history.mensajes].some(
          message =>
            message.telefonoMovimiento === phone &&
            message.mensajeMonto === pesos &&
            // Its clock may cut what this one has rounded.
            message.mensajeFechaEpoch >= Number(at) - 1,
        )
      return shares.every(wasAsked) ? {kind: 'paid', receipt: undefined} : {kind: 'unknown'}
    },
    every: 1000,
    times: 3,
  })
  if (outcome.kind === 'running') return 'unclear'
  if (outcome.kind === 'earlier') return 'told'
  return outcome.kind === 'paid' ? 'sent' : {complaint: outcome.refusal}
}

/** Takes a charge back, or refuses somebody else's; whether that has worked. */
export async function changeCharge(
  mensajeId: string,
  estado: 'ELIMINADA' | 'RECHAZADA',
  reaccion: string,
  pin: string,
): Promise<boolean> {
  const change = {accion: 'CAMBIAR_ESTADO', data: {estado, reaccion}, mensajeId}
  const {code} = await askWallet('gateway_mensajes_modificar', change, pin, {showErrorDialog: false})
  return code === '200'
}

const readFrequent = record({mensajes: listOrEmpty(record({telefonoMovimiento: or(text, '')}))})

/** The numbers with which money has gone to and fro in the last three months. */
export async function fetchFrequentPhones(pin: string): Promise<string[] | 'failed'> {
  const digits = (date: Date) => yearMonthDay(date).replaceAll('-', '')
  const now = new Date()
  const query = {
    fechaInicio: digits(new Date(now.getFullYear(), now.getMonth(), now.getDate() - 90)),
    fechaFin: digits(now),
    tipoConsulta: 'frecuentes',
    telefonoUsuario: ownPhone(),
  }
  const {code, data} = await askWallet('gateway_mensajes_consultar', query, pin, quietly)
  if (code !== '200') return 'failed'
  try {
    return readFrequent(data).mensajes.map(({telefonoMovimiento}) => telefonoMovimiento)
  } catch {
    return 'failed'
  }
}
