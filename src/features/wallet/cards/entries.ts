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

/* What leads to the cards, each time with what their issuer knows now. */

type Opening = {
  /** Takes the place of the page on the screen. */
  replaces?: boolean
  /** Tells the new owner of a card of plastic what it is for. */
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

/** A user whose cards could not be read is not offered one that they may have. */
async function isCardKnown(kind: CardKind): Promise<boolean> {
  if (!wallet().home) await showNoWallet()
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

/** For who has no digital card yet. */
export async function openDigitalIntroduction({isFromTile = false} = {}): Promise<void> {
  if (isFromTile) logTileTap('D', 'No Existe')
  const introduction = (await fetchOnPage(() => fetchDigitalIntroduction(ownAccountId()), cardNames.D))?.answer
  if (!introduction) return
  if (isFromTile) {
    logOptionButton('oPayGen_card_tarjetaDigital_no_activa')
    logCardView('digitalIntroduction')
    logAvailable('oPay_card_tarjetaDigitalDisponible')
  }
  logCardView('digitalTerms')
  openRoute('/orvelpay/tarjetas/digital/nueva', {introduction})
}

/** For who has no card of plastic yet. A link or a setting may lead there without a tap on a card. */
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

/** Back from a card: all of them lie below, or take its place. */
export const returnToCardsHub = () =>
  isOpen('/orvelpay/tarjetas') ? returnToRoute('/orvelpay/tarjetas') : replaceRoute('/orvelpay/tarjetas')

/** The code on a card has been read. */
export async function beginAssignment(code: string): Promise<void> {
  if ((await requestPinUnlessJustGiven()).pinStatus !== 'valid') return
  FBAppEvents.tagEvent('oPayTarFisAsi_TYC')
  logCardView('physicalTerms')
  cardAssignment().begin(code)
  openRoute('/orvelpay/tarjetas/activar')
}

/** From the settings; who has no card for a PIN is led to one. */
export async function openPhysicalCardPinChange(): Promise<void> {
  if (!(await isCardKnown('F'))) return
  const card = findLiveCard('F')
  if (!card) return openPhysicalIntroduction()
  return card.tarjetaEstadoOrvel === 'ACTIVA' ? changeCardPin(card.tarjetaId) : openCardPage('F', card)
}

/** The four digits for payments in person. */
export async function changeCardPin(tarjetaId: string): Promise<void> {
  logCardChoice({codigoTipoTarjeta: 'F'}, 'Cambiar Clave')
  if ((await requestPinFromUser()).pinStatus !== 'valid') return
  logCardTap('oPayTarFis_card_cambiarClaveDeTarjeta')
  logCardView('pinChange')
  openRoute('/orvelpay/tarjetas/clave', {tarjetaId, purpose: 'change'})
}

/** A page of the issuer; it may have none. */
export function openCardLink(url: string, title: string): void {
  if (url) openCustomWebView(url, {title})
}
