import type {WalletCard} from '../walletData'
import {wallet} from '../WalletStore'
import type {CardKind} from './cardRecords'
import {meaningOf} from './cardStates'

export type OwnCard = WalletCard & {cuentaId: string}

const isClosed = ({tarjetaEstadoOrvel}: WalletCard) => meaningOf(tarjetaEstadoOrvel).stage === 'closed'

/** Returns the user's card of this kind. A closed card is returned only if there is no other. */
export function findCard(kind: CardKind): OwnCard | undefined {
  const account = wallet().personalAccount
  const own = account?.tarjetas?.filter(card => card?.tarjetaTipo === kind) ?? []
  const card = own.find(one => one && !isClosed(one)) ?? own[0]
  return account && card && {...card, cuentaId: account.cuentaId}
}

/** Returns the user's card of this kind unless it is closed. */
export function findLiveCard(kind: CardKind) {
  const card = findCard(kind)
  return card && !isClosed(card) ? card : undefined
}

/** Returns whether all cards could be read. If not, the user may have a card that is missing here. */
export const areAllCardsKnown = () => !!wallet().personalAccount?.tarjetas?.every(card => card)

/**
 * Returns the user's card of this kind, `false` if they have none, and `undefined` if the wallet's data does not tell.
 */
export const showsCard = (kind: CardKind) => findLiveCard(kind) ?? (areAllCardsKnown() ? false : undefined)

/** Loads the wallet's data again, and looks for a card that was requested without a response. */
export const findNewCard = async (kind: CardKind) =>
  (await wallet().refresh()) === 'ready' ? findLiveCard(kind) : undefined
