import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {notMade} from '@/network/change'
import {AmplitudService, FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {requestPinFromUser, requestPinUnlessJustGiven} from '@/features/pin'
import {openCustomWebView} from '@/features/webview'
import {logOptionButton} from '../walletEvents'
import {leaveIfClosed} from '../changeWallet'
import {wallet} from '../WalletStore'
import {showCardErrorDialog, showNoWallet} from './cardDialogs'
import {logCardChoice, logCardTap, logCardView, logTileTap} from './cardEvents'
import {cardHome} from './CardHome'
import type {CardKind} from './cardRecords'
import {fetchCard, fetchDigitalIntroduction, fetchPhysicalIntroduction, type CardIds} from './cardsApi'
import {cardActivation} from './digital/CardActivation'
import {findCard, findLiveCard, showsCard} from './ownCards'
import {cardAssignment} from './physical/CardAssignment'

/* Opens the pages of the cards, after loading the card from its issuer. */

type Opening = {
  /** Replaces the page on the screen. */
  replaces?: boolean
  /** Shows tips for a new physical card. */
  showsTips?: boolean
}

const cardNames: Record<CardKind, string> = {D: 'Tarjeta digital', F: 'Tarjeta física'}

export async function openCardPage(kind: CardKind, ids: CardIds, {replaces, showsTips}: Opening = {}): Promise<void> {
  const fetched = await fetchOnPage(() => fetchCard({...ids, codigoTipoTarjeta: kind}), cardNames[kind])
  if (!fetched) return
  const answer = await leaveIfClosed(fetched.answer)
  if (answer.kind !== 'answer') return showCardErrorDialog(answer)
  const {card, message} = answer.data
  if (!card) return showCardErrorDialog({...notMade, message})
  cardHome().setCard(card)
  const page = kind === 'F' ? '/orvelpay/tarjetas/fisica' : '/orvelpay/tarjetas/digital'
  logCardView(kind === 'F' ? 'physicalHome' : 'digitalHome')
  if (kind === 'D') FBAppEvents.tagEvent('oPayTarDig_home')
  const open = isOpen(page) ? returnToRoute : replaces ? replaceRoute : openRoute
  open(page, showsTips ? {showsTips} : undefined)
}

/**
 * Returns whether it is known if the user has such a card, and shows an error otherwise. The app must not offer a card
 * that the user may already have.
 */
async function isCardKnown(kind: CardKind): Promise<boolean> {
  const {homeData} = wallet()
  // A link may lead here while the wallet's home is still loading.
  const fetched = await fetchOnPage(homeData.need, cardNames[kind])
  if (!fetched || (!fetched.answer && homeData.reason === 'cancelled')) return false
  if (fetched.answer && !wallet().personalAccount) await showNoWallet()
  else if (showsCard(kind) === undefined) await showCardErrorDialog({kind: 'lost'})
  else return true
  return false
}

export async function openDigitalCard(opening?: Opening): Promise<void> {
  if (!(await isCardKnown('D'))) return
  const card = findLiveCard('D')
  if (card?.tarjetaEstadoOrvel === 'ASIGNADA') return cardActivation().follow(card)
  return card ? openCardPage('D', card, opening) : openDigitalIntroduction()
}

export async function openPhysicalCard(): Promise<void> {
  if (!(await isCardKnown('F'))) return
  const card = findLiveCard('F')
  if (card?.tarjetaEstadoOrvel === 'ASIGNADA') return cardAssignment().resume(card)
  return card ? openCardPage('F', card) : openPhysicalIntroduction({isTapped: false})
}

const ownAccountId = () => wallet().personalAccount?.cuentaId ?? ''

/** Introduces the digital card to a user without one. */
export async function openDigitalIntroduction({isFromTile = false} = {}): Promise<void> {
  if (isFromTile) logTileTap('D', 'No Existe')
  const introduction = (await fetchOnPage(() => fetchDigitalIntroduction(ownAccountId()), cardNames.D))?.answer
  if (!introduction) return
  if (isFromTile) {
    logOptionButton('oPayGen_card_tarjetaDigital_no_activa')
    logCardView('digitalIntroduction')
  }
  logCardView('digitalTerms')
  if (isFromTile) logAvailable('oPay_card_tarjetaDigitalDisponible')
  openRoute('/orvelpay/tarjetas/digital/nueva', {introduction})
}

/** Introduces the physical card to a user without one. `isTapped` is `false` when a link or a setting leads there. */
export async function openPhysicalIntroduction({isFromTile = false, isTapped = true} = {}): Promise<void> {
  if (isFromTile) logTileTap('F', 'No Existe')
  const introduction = (await fetchOnPage(() => fetchPhysicalIntroduction(ownAccountId()), cardNames.F))?.answer
  if (!introduction) return
  FBAppEvents.tagEvent('oPayTarFisAsi_Onboarding')
  if (isTapped) {
    logAvailable('oPay_card_tarjetaFisicaDisponible')
    logCardTap('oPayGen_card_tarjetaFisica_no_activa')
    logCardView('physicalIntroduction')
  }
  openRoute('/orvelpay/tarjetas/fisica/nueva', {introduction})
}

const logAvailable = (name: string) =>
  firebaseGenericTag(name, {componenteUi_nombre: name, funnel_nombre: 'oPayGen', id: 26})

export function openCardsHub(): void {
  const stateOf = (kind: CardKind) => findCard(kind)?.tarjetaEstadoOrvel || 'No Existe'
  AmplitudService.logEvent('seleccionHomeOrvelPay', {
    nombre_cta: 'Tarjetas Orvel Pay',
    estado_elemento_TD: stateOf('D'),
    estado_elemento_TF: stateOf('F'),
  })
  openRoute('/orvelpay/tarjetas')
}

/** Returns from a card to the hub, which replaces the card when it is not open below. */
export const returnToCardsHub = () =>
  isOpen('/orvelpay/tarjetas') ? returnToRoute('/orvelpay/tarjetas') : replaceRoute('/orvelpay/tarjetas')

/** Begins to link the physical card with this code. */
export async function beginAssignment(code: string): Promise<void> {
  if ((await requestPinUnlessJustGiven()).pinStatus !== 'valid') return
  FBAppEvents.tagEvent('oPayTarFisAsi_TYC')
  logCardView('physicalTerms')
  cardAssignment().begin(code)
  openRoute('/orvelpay/tarjetas/activar')
}

/** Changes the PIN of the physical card, or introduces the card to a user without one. */
export async function openPhysicalCardPinChange(): Promise<void> {
  if (!(await isCardKnown('F'))) return
  const card = findLiveCard('F')
  if (!card) return openPhysicalIntroduction()
  return card.tarjetaEstadoOrvel === 'ACTIVA' ? changeCardPin(card.tarjetaId) : openCardPage('F', card)
}

/** Changes the PIN of the physical card after the user has given that of the wallet. */
export async function changeCardPin(tarjetaId: string): Promise<void> {
  logCardChoice({codigoTipoTarjeta: 'F'}, 'Cambiar Clave')
  if ((await requestPinFromUser()).pinStatus !== 'valid') return
  logCardTap('oPayTarFis_card_cambiarClaveDeTarjeta')
  logCardView('pinChange')
  openRoute('/orvelpay/tarjetas/clave', {tarjetaId, purpose: 'change'})
}

/** Opens a page of the issuer, if there is one. */
export function openCardLink(url: string, title: string): void {
  if (url) openCustomWebView(url, {title})
}
