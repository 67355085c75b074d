import {fetchPages} from '@/design/fetchPages'
import {openRoute} from '@/design/navigation'
import {userDataState} from '@/session/appState'
import {openInWallet} from '../openWallet'

/* Opens the cards from other features. The code of the cards is loaded on first use. */

const pages = () => fetchPages(() => import('./entries'))

/** Opens the digital card, or offers one. This and the next three functions need an open wallet. */
export const openDigitalCard = async () => (await pages())?.openDigitalCard()

/** Opens the physical card, or offers one. */
export const openPhysicalCard = async () => (await pages())?.openPhysicalCard()

export const openCardsHub = async () => (await pages())?.openCardsHub()

export const openPhysicalCardPinChange = async () => (await pages())?.openPhysicalCardPinChange()

/** Links a physical card by its code. Users without a wallet open one first. */
export function activatePhysicalCard(code: string): unknown {
  if (userDataState.current.usuario.estadoBilletera !== 'open') return openRoute('/orvelpay/tarjetas/espera', {code})
  return openInWallet(async () => (await pages())?.beginAssignment(code))
}
