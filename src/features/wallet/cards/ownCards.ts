import type {WalletCard} from '../walletData'
import {wallet} from '../WalletStore'
import type {CardKind} from './cardRecords'
import {meaningOf} from './cardStates'

const isClosed = ({tarjetaEstadoOrvel}: WalletCard) => meaningOf(tarjetaEstadoOrvel).stage === 'closed'

/** The person's card of a kind: a closed one only as long as nothing has taken its place. */
export function findCard(kind: CardKind, cards = wallet().personalAccount?.tarjetas ?? []): WalletCard | undefined {
  const own = cards.filter(({tarjetaTipo}) => tarjetaTipo === kind)
  return own.find(card => !isClosed(card)) ?? own[0]
}

/** The same as long as it can be used. */
export function findLiveCard(kind: CardKind) {
  const card = findCard(kind)
  return card && !isClosed(card) ? card : undefined
}

/** For who had none and asked for one: it may be there, though nobody has answered. */
export const findNewCard = async (kind: CardKind) =>
  (await wallet().refresh()) === 'ready' ? findLiveCard(kind) : undefined
