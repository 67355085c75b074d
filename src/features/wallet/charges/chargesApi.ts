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
import type {Share} from './chargeAmount'
import {allMessages, chargesOrder, chargesAdapter, wereAsked, type ChargesOrder} from './chargesAdapter'

export type ChargeOrder = {
  /** What each of the others is to pay. */
  shares: Share[]
  comment: string
}

/** Whoever sees a charge in their list knows that it was made: the same again is meant as another one. */
export const endSeenCharges = (messages: WalletMessage[]) =>
  endSeenPayments(({what, order}) => what.startsWith(chargeMark) && wereAsked(order as ChargesOrder, messages))

const chargeMark = 'charge:'

/**
 * Asks people for money. "told" when they had been asked before, of which the person knows; "unclear" when nobody knows
 * whether they have been asked: another try finds that out first.
 */
export async function sendCharges({
  shares,
  comment,
}: ChargeOrder): Promise<'sent' | 'told' | 'unsent' | 'unclear' | {complaint: string}> {
  const telefonosDebito = shares.map(({phone, pesos, name}) => ({telefono: phone, monto: pesos, alias: name}))
  const before = await fetchMessages()
  // Should the answer be lost, only this list could tell whether they have been asked.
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
  if (outcome.kind === 'running') return 'unclear'
  if (outcome.kind === 'unsent') return 'unsent'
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
        const isLoaded = await walletMessages().load()
        const {value} = walletMessages()
        return isLoaded && value ? allMessages(value) : undefined
      },
      shows: isOver(mensajeId),
    },
  )

const isOver = (id: string) => (messages: WalletMessage[]) =>
  messages.some(({mensajeId, mensajeEstado}) => mensajeId === id && mensajeEstado !== 'CREADA')

/** Whether it has been paid, refused or taken back, as far as this phone knows. */
export function isChargeOver(id: string): boolean {
  const {value} = walletMessages()
  return !!value && isOver(id)(allMessages(value))
}

const readFrequent = record({mensajes: list(record({telefonoMovimiento: or(text, '')}))})

/** The numbers with which money has gone to and fro in the last three months. */
export async function fetchFrequentPhones(): Promise<string[] | undefined> {
  const query = {
    ...lastDays(90),
    tipoConsulta: 'frecuentes',
    telefonoUsuario: userDataState.phone,
  }
  const read = (data: unknown) => readFrequent(data).mensajes.map(({telefonoMovimiento}) => telefonoMovimiento)
  return resultOf(await askGateway('gateway_mensajes_consultar', query, read))
}
