import type {WalletCard} from '../walletData'
import {wallet} from '../WalletStore'
import type {CardKind} from './cardRecords'
import {meaningOf} from './cardStates'

export type OwnCard = WalletCard & {cuentaId: string}

const isClosed = ({tarjetaEstadoOrvel}: WalletCard) => meaningOf(tarjetaEstadoOrvel).stage === 'closed'

/** Returns the user's card of a kind: a closed one only as long as nothing has taken its place. */
export function findCard(kind: CardKind): OwnCard | undefined {
  const account = wallet().personalAccount
  const own = account?.tarjetas?.filter(card => card?.tarjetaTipo === kind) ?? []
  const card = own.find(one => one && !isClosed(one)) ?? own[0]
  return account && card && {...card, cuentaId: account.cuentaId}
}

/** Returns the user's card of a kind unless it is closed. */
export function findLiveCard(kind: CardKind) {
  const card = findCard(kind)
  return card && !isClosed(card) ? card : undefined
}

/** Without all of them, a card that is missing may exist. */
export const areAllCardsKnown = () => !!wallet().personalAccount?.tarjetas?.every(card => card)

/** The proof of a new card: `false` when the user has none, `undefined` when the wallet does not tell. */
export const showsCard = (kind: CardKind) => findLiveCard(kind) ?? (areAllCardsKnown() ? false : undefined)

/** Looks for a card that was requested without a response. */
export const findNewCard = async (kind: CardKind) =>
  (await wallet().refresh()) === 'ready' ? findLiveCard(kind) : undefined
