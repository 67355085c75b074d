import type {WalletCard, WalletHomeInfo} from '../walletData'
import {wallet} from '../WalletStore'
import type {CardKind} from './cardRecords'
import {meaningOf} from './cardStates'

export type OwnCard = WalletCard & {cuentaId: string}

const isClosed = ({tarjetaEstadoOrvel}: WalletCard) => meaningOf(tarjetaEstadoOrvel).stage === 'closed'

function cardsOf(kind: CardKind): OwnCard[] {
  const {tarjetas = [], cuentaId = ''} = wallet().personalAccount ?? {}
  return tarjetas.flatMap(card => (card?.tarjetaTipo === kind ? {...card, cuentaId} : []))
}

/** Returns the user's card of this kind. A closed card is returned only if there is no other. */
export const findCard = (kind: CardKind): OwnCard | undefined => findLiveCard(kind) ?? cardsOf(kind)[0]

/**
 * Returns the user's card of this kind unless it is closed. With `before`, only a card that is missing there: the app
 * offers a new card to some users who still have an old one.
 */
export const findLiveCard = (kind: CardKind, before?: WalletHomeInfo): OwnCard | undefined =>
  cardsOf(kind).find(card => !isClosed(card) && !hasCard(before, card))

const hasCard = (home: WalletHomeInfo | undefined, {tarjetaId}: WalletCard) =>
  !!home?.cuentas.some(account => account?.tarjetas?.some(card => card?.tarjetaId === tarjetaId))

/** Returns whether all cards could be read. If not, the user may have a card that is missing here. */
export const areAllCardsKnown = () => !!wallet().personalAccount?.tarjetas?.every(card => card)

/** Like `findLiveCard`, but returns `false` if there is no such card, and `undefined` if the wallet's data does not tell. */
export const showsCard = (kind: CardKind, before?: WalletHomeInfo) =>
  findLiveCard(kind, before) ?? (areAllCardsKnown() ? false : undefined)

/** Loads the wallet's data again, and looks for a card that was requested without a response. */
export const findNewCard = async (kind: CardKind, before?: WalletHomeInfo) =>
  (await wallet().refresh()) === 'ready' ? findLiveCard(kind, before) : undefined
