import {resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {pay} from '@/session/payments/payment'
import {endSeenPayments} from '@/session/payments/recall'
import {paymentInWords} from '@/session/payments/words'
import {list, or, record, text} from '@/values/records'
import {fetchMessages, type WalletMessage} from './messages/messagesApi'
import {walletMessages} from './messages/MessagesStore'
import {changeWallet} from '../changeWallet'
import {askGateway} from '../walletApi'
import {lastDays} from '../walletDays'
import {wallet} from '../WalletStore'
import type {Unclear} from '../operations/tellItTakesLong'
import type {Share} from './chargeAmount'
import {allMessages, chargesOrder, chargesAdapter, wereAsked, type ChargesOrder} from './chargesAdapter'

export type ChargeOrder = {
  /** The share of each contact, without the user's own. */
  shares: Share[]
  comment: string
}

/**
 * Ends the orders whose charges the user has seen in the list. If the user repeats such a charge, a new one is meant.
 */
export const endSeenCharges = (messages: WalletMessage[]) =>
  endSeenPayments(({what, order}) => what.startsWith(chargeMark) && wereAsked(order as ChargesOrder, messages))

const chargeMark = 'charge:'

/**
 * Charges contacts. "told": an earlier order has already charged them, and the user has read that. `unclear`: it is
 * unknown whether they were charged, which the next attempt checks first.
 */
export async function sendCharges({
  shares,
  comment,
}: ChargeOrder): Promise<'sent' | 'told' | 'notSent' | Unclear | {complaint: string}> {
  const telefonosDebito = shares.map(({phone, pesos, name}) => ({telefono: phone, monto: pesos, alias: name}))
  const before = await fetchMessages()
  // After a lost response only a comparison with this list shows whether the charges exist.
  if (!before) return {complaint: 'Lo sentimos, ha ocurrido un error, inténtelo nuevamente.'}
  const total = shares.reduce((sum, {pesos}) => sum + pesos, 0)
  const charge = {
    cuentaId: wallet().personalAccount?.cuentaId,
    monto: total,
    moneda: 'CLP',
    telefonosDebito,
    comentario: comment,
    mensajeOrigen: 'DRAVI',
    mensajeTipo: 'COBRO',
    mensajeFecha: Math.round(Date.now() / 1000),
  }
  const outcome = await pay(chargesAdapter, {
    what: `${chargeMark}${JSON.stringify([telefonosDebito, comment])}`,
    id: '',
    order: chargesOrder(charge, shares, allMessages(before)),
    total,
    words: paymentInWords(total),
    price: 'fixed',
  })
  if (outcome.kind === 'running') return {kind: 'unclear', message: outcome.message}
  if (outcome.kind === 'notPaid') return 'notSent'
  if (outcome.kind === 'earlier') return 'told'
  return outcome.kind === 'paid' ? 'sent' : {complaint: outcome.refusal}
}

const knownMessages = () => {
  const {value} = walletMessages()
  return value && allMessages(value)
}

/** Cancels the user's own charge, or rejects one that they have received. */
export const changeCharge = (mensajeId: string, estado: 'ELIMINADA' | 'RECHAZADA', reaccion: string) =>
  changeWallet<true, WalletMessage[]>(
    'gateway_mensajes_modificar',
    {accion: 'CAMBIAR_ESTADO', data: {estado, reaccion}, mensajeId},
    {
      before: knownMessages(),
      look: async () => ((await walletMessages().load()) ? knownMessages() : undefined),
      shows(messages) {
        const charge = messages.find(message => message.mensajeId === mensajeId)
        return charge && charge.mensajeEstado === estado
      },
    },
  )

/** Returns whether a charge was paid, rejected or cancelled, as far as this phone knows. */
export const isChargeOver = (id: string): boolean =>
  !!knownMessages()?.some(({mensajeId, mensajeEstado}) => mensajeId === id && mensajeEstado !== 'CREADA')

/** The back end leaves out an empty list. */
const readFrequent = record({mensajes: or(list(record({telefonoMovimiento: or(text, '')})), [])})

/** Returns the phone numbers of contacts with whom the user has exchanged money in the last 90 days. */
export async function fetchFrequentPhones(): Promise<string[] | undefined> {
  const query = {
    ...lastDays(90),
    tipoConsulta: 'frecuentes',
    telefonoUsuario: userDataState.phone,
  }
  const read = (data: unknown) => readFrequent(data).mensajes.map(({telefonoMovimiento}) => telefonoMovimiento)
  return resultOf(await askGateway('gateway_mensajes_consultar', query, read))
}
