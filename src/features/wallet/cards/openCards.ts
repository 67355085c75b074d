import {fetchPages} from '@/design/fetchPages'
import {openRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {openInWallet} from '../openWallet'

/* The ways to the cards from elsewhere. What they need comes with the first use. */

const pages = () => fetchPages(() => import('./entries'))

/** The digital card, or how to get one. To be called inside the wallet, like the next three. */
export const openDigitalCard = async () => (await pages())?.openDigitalCard()

/** The card of plastic, or how to get one. */
export const openPhysicalCard = async () => (await pages())?.openPhysicalCard()

/** All cards. */
export const openCardsHub = async () => (await pages())?.openCardsHub()

export const openPhysicalCardPinChange = async () => (await pages())?.openPhysicalCardPinChange()

/** A card of plastic from a store, by the code on it; who has no wallet yet opens one first. */
export function activatePhysicalCard(code: string): unknown {
  if (userDataState.current.usuario.estadoBilletera !== 'open') return openRoute('/orvelpay/tarjetas/espera', {code})
  return openInWallet(async () => (await pages())?.beginAssignment(code))
}
