import {readOrderResponse, type PaymentAdapter} from '@/session/payments/paymentAdapter'
import {done} from '@/network/operation'
import {askGateway} from '../walletApi'
import type {Share} from './chargeAmount'
import {fetchMessages, type MessageHistory, type WalletMessage} from './messages/messagesApi'

export const allMessages = ({mensajes, pagosPendientes, cobrosPendientes}: MessageHistory) => [
  ...mensajes,
  ...pagosPendientes,
  ...cobrosPendientes,
]

type Asked = Pick<Share, 'phone' | 'pesos'>

export type ChargesOrder = {
  charge: Record<string, unknown>
  shares: Asked[]
  /**
   * Ids of equal charges that existed before this order. Comparing times would not tell them apart, because the phone's
   * clock may be wrong.
   */
  before: string[]
}

const asksFor =
  ({phone, pesos}: Asked) =>
  ({mensajeTipo, flagOrigenUsuario, telefonoMovimiento, mensajeMonto}: WalletMessage) =>
    mensajeTipo === 'COBRO' && flagOrigenUsuario === 1 && telefonoMovimiento === phone && mensajeMonto === pesos

export function chargesOrder(charge: Record<string, unknown>, asked: Share[], known: WalletMessage[]): ChargesOrder {
  const shares = asked.map(({phone, pesos}) => ({phone, pesos}))
  const alike = known.filter(message => shares.some(share => asksFor(share)(message)))
  return {charge, shares, before: alike.map(({mensajeId}) => mensajeId)}
}

/** Returns whether all these contacts were charged after the order was made. */
export function wereAsked({shares, before}: ChargesOrder, messages: WalletMessage[]): boolean {
  const since = messages.filter(({mensajeId}) => !before.includes(mensajeId))
  return shares.every(share => since.some(asksFor(share)))
}

const asked = {kind: 'paid', receipt: undefined} as const

/** Charges contacts. Each order creates new charges, so that a lost response must not lead to a second order. */
export const chargesAdapter: PaymentAdapter<ChargesOrder, undefined, string> = {
  idOf: 'none',
  isOnce: false,
  seconds: 4,
  every: 1000,
  async post({charge}) {
    const answer = await askGateway('gateway_mensajes_crear', charge, done, {follows: {}})
    return answer.kind === 'answer' ? asked : readOrderResponse(answer, ({message}) => message)
  },
  async ask({order}) {
    const history = await fetchMessages()
    if (!history) return {kind: 'nothing', noResponse: true}
    if (wereAsked(order, allMessages(history))) return asked
    return history.isWhole ? {kind: 'nothing', notFound: true} : {kind: 'nothing'}
  },
}
