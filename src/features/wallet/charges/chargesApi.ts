import {userDataState} from '../../../session/appState'
import {endSeenPayments, pay} from '../../../session/payments/payment'
import {yearMonthDay} from '../../../values/dates'
import {listOrEmpty, or, record, text} from '../../../values/records'
import {fetchMessages, type MessageHistory, type WalletMessage} from './messages/messagesApi'
import {walletMessages} from './messages/MessagesStore'
import {pesos} from '../../../values/thousands'
import {changeWallet} from '../changeWallet'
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

const all = ({mensajes, pagosPendientes, cobrosPendientes}: MessageHistory) => [
  ...mensajes,
  ...pagosPendientes,
  ...cobrosPendientes,
]

const asksFor =
  ({phone, pesos}: Pick<Share, 'phone' | 'pesos'>) =>
  ({mensajeTipo, flagOrigenUsuario, telefonoMovimiento, mensajeMonto}: WalletMessage) =>
    mensajeTipo === 'COBRO' && flagOrigenUsuario === 1 && telefonoMovimiento === phone && mensajeMonto === pesos

/** The order's time, and the charges like it that there were before: the phone's clock says nothing about the wallet's. */
const newOrderId = (before: WalletMessage[], shares: Share[]) => {
  const alike = before.filter(message => shares.some(share => asksFor(share)(message)))
  return [Math.round(Date.now() / 1000), ...new Set(alike.map(({mensajeId}) => mensajeId))].join(' ')
}

/** Whether everybody has been asked since the order was made. */
function wereAsked(shares: Pick<Share, 'phone' | 'pesos'>[], orderId: string, messages: WalletMessage[]): boolean {
  const before = orderId.split(' ')
  const since = messages.filter(({mensajeId}) => !before.includes(mensajeId))
  return shares.every(share => since.some(asksFor(share)))
}

const chargeMark = 'charge:'

/** Whoever sees a charge in their list knows that it was made: the same again is meant as another one. */
export const endSeenCharges = (messages: WalletMessage[]) =>
  endSeenPayments(({what, id}) => {
    if (!what.startsWith(chargeMark)) return false
    const [people] = JSON.parse(what.slice(chargeMark.length)) as [{telefono: string; monto: number}[]]
    return wereAsked(
      people.map(({telefono: phone, monto}) => ({phone, pesos: monto})),
      id,
      messages,
    )
  })

/** Asks people for money. "told" when they had been asked before, of which the person knows; "unclear" when nobody knows whether they have been asked: another try finds that out first. */
export async function sendCharges({
  shares,
  comment,
}: ChargeOrder): Promise<'sent' | 'told' | 'unclear' | {complaint: string}> {
  const telefonosDebito = shares.map(({phone, pesos, name}) => ({telefono: phone, monto: pesos, alias: name}))
  const before = await fetchMessages()
  // Should the answer be lost, only this list could tell whether they have been asked.
  if (typeof before === 'string') return {complaint: 'Lo sentimos, ha ocurrido un error, inténtelo nuevamente.'}
  const outcome = await pay<undefined, string>({
    what: `${chargeMark}${JSON.stringify([telefonosDebito, comment])}`,
    choice: pesos(shares.reduce((sum, share) => sum + share.pesos, 0)),
    newId: () => newOrderId(all(before), shares),
    async send(id) {
      const charge = {
        cuentaId: wallet().personalAccount?.cuentaId,
        monto: shares.reduce((sum, {pesos}) => sum + pesos, 0),
        moneda: 'CLP',
        telefonosDebito,
        comentario: comment,
        mensajeOrigen: 'DRAVI',
        mensajeTipo: 'COBRO',
        mensajeFecha: parseInt(id),
      }
      const {code, message, isCertain} = await askWallet('gateway_mensajes_crear', charge, quietly)
      if (code === '200' && isCertain) return {kind: 'paid', receipt: undefined}
      // Nobody shall be asked twice because an answer was lost.
      if (!isCertain && code !== '403' && code !== '404') return {kind: 'running'}
      return {kind: 'refused', refusal: message}
    },
    async ask(id) {
      const history = await fetchMessages()
      if (typeof history === 'string') return {kind: 'running'}
      return wereAsked(shares, id, all(history)) ? {kind: 'paid', receipt: undefined} : {kind: 'unknown'}
    },
    every: 1000,
    times: 3,
  })
  if (outcome.kind === 'running') return 'unclear'
  if (outcome.kind === 'earlier') return 'told'
  return outcome.kind === 'paid' ? 'sent' : {complaint: outcome.refusal}
}

/** Takes a charge back, or refuses somebody else's. */
export const changeCharge = (mensajeId: string, estado: 'ELIMINADA' | 'RECHAZADA', reaccion: string) =>
  changeWallet<true, WalletMessage[]>(
    'gateway_mensajes_modificar',
    {accion: 'CAMBIAR_ESTADO', data: {estado, reaccion}, mensajeId},
    {
      async look() {
        await walletMessages().load()
        const {history, hasFailed} = walletMessages()
        return history && !hasFailed ? all(history) : undefined
      },
      shows: messages =>
        messages.some(message => message.mensajeId === mensajeId && message.mensajeEstado !== 'CREADA'),
    },
  )

const readFrequent = record({mensajes: listOrEmpty(record({telefonoMovimiento: or(text, '')}))})

/** The numbers with which money has gone to and fro in the last three months. */
export async function fetchFrequentPhones(): Promise<string[] | 'failed'> {
  const digits = (date: Date) => yearMonthDay(date).replaceAll('-', '')
  const now = new Date()
  const query = {
    fechaInicio: digits(new Date(now.getFullYear(), now.getMonth(), now.getDate() - 90)),
    fechaFin: digits(now),
    tipoConsulta: 'frecuentes',
    telefonoUsuario: ownPhone(),
  }
  const {code, data} = await askWallet('gateway_mensajes_consultar', query, quietly)
  if (code !== '200') return 'failed'
  try {
    return readFrequent(data).mensajes.map(({telefonoMovimiento}) => telefonoMovimiento)
  } catch {
    return 'failed'
  }
}
