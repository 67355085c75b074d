import {makeAutoObservable, observable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {currentPageName} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {OrvelToastController} from '@/design/toast'
import {isSignedOutOrCancelled} from '@/network/change'
import {resultOf} from '@/network/operation'
import {poll, type Poll} from '@/network/poll'
import {perUser} from '@/session/perUser'
import {getSavedPinOrRequest, requestPinFromUser} from '@/features/pin'
import {heedClosedSession} from '../accountStates/heedClosedSession'
import type {WalletCard, WalletHomeInfo} from '../walletData'
import {wallet} from '../WalletStore'
import {showCardBlockingDelay, showCardDataUnavailableDialog, showCardStateProblem} from './cardDialogs'
import {logCardChoice, logToggle, funnelOf} from './cardEvents'
import {isPhysical, kindOf, type Card, type CardKind} from './cardRecords'
import {meaningOf, onTheWayTo, type CardState, type Wanted} from './cardStates'
import {cardSecrets} from './cardSecrets'
import {fetchCard, fetchCardSecrets, sendCardState} from './cardsApi'

/** Milliseconds between two requests for a card that is being changed. */
const every = 1000

/** Returns the state of a card that is being changed from `state`, for example "BLOQUEANDO" from "ACTIVA". */
const onTheWayFrom = (state: CardState) => {
  const {offers} = meaningOf(state)
  return offers && onTheWayTo(offers)
}

/** Users on other pages get no messages about a card: its tile shows the state. */
const areCardsInSight = () => !!currentPageName()?.startsWith('/orvelpay/tarjetas')

/** The card whose page is open, and the changes that the issuer still works on. */
export class CardHome {
  readonly shown: Loadable<Card>
  /** Whether the card's state is shown over its face. It is hidden for an active card. */
  showsState = false
  /** Number, expiry and CVV are being loaded. */
  isFetchingData = false
  /** By card id: the last known state, when it was received, and the wallet's data at that time. */
  private known = observable.map<string, {card: Card; at: Date; home: WalletHomeInfo | undefined}>({}, {deep: false})
  /** The id of the last opened card of each kind: the page of one kind may lie on top of that of the other. */
  private latest: Partial<Record<CardKind, string>> = {}
  private polls = new Map<string, Poll>()
  private fading: ReturnType<typeof setTimeout> | undefined
  /** Ids of the cards whose change waits for the PIN. */
  private askingPin = new Set<string>()
  private hasLeft = false

  constructor() {
    this.shown = new Loadable(() => this.look())
    makeAutoObservable<this, 'known' | 'latest' | 'polls' | 'fading' | 'askingPin' | 'hasLeft'>(
      this,
      {shown: false, known: false, latest: false, polls: false, fading: false, askingPin: false, hasLeft: false},
      {autoBind: true},
    )
  }

  get card() {
    return this.shown.value
  }

  setCard(card: Card) {
    this.latest[kindOf(card)] = card.tarjetaId
    this.tell(card)
    this.show(card)
  }

  /** Shows the card of this kind again, after the page of the other kind lay on top. */
  comeBackTo(kind: CardKind) {
    const last = this.known.get(this.latest[kind] ?? '')
    if (!last || (this.card && kindOf(this.card) === kind)) return
    this.show(last.card, last.at)
    void this.shown.load()
  }

  private show(card: Card, at?: Date) {
    cardSecrets().hide()
    clearTimeout(this.fading)
    this.shown.forget()
    this.shown.set(card, at)
    this.showsState = card.tarjetaEstado !== 'ACTIVA'
  }

  /** Returns the state for the card's tile. The last known one counts until the wallet's data is loaded again. */
  stateOf({tarjetaId, tarjetaEstadoOrvel}: WalletCard): CardState {
    const known = this.known.get(tarjetaId)
    return (known?.home === wallet().home && known?.card.tarjetaEstado) || tarjetaEstadoOrvel
  }

  /** Shows number, expiry and CVV after the user has given the PIN. */
  async showData(): Promise<void> {
    const {card} = this
    if (!card) return
    if ((await requestPinFromUser()).pinStatus !== 'valid') return
    const page = pageInFront()
    runInAction(() => (this.isFetchingData = true))
    const answer = await fetchCardSecrets(card)
    runInAction(() => (this.isFetchingData = false))
    // The user may have left, opened another card or blocked this one meanwhile.
    if (!page.isInFront || !this.isShown(card) || this.card?.tarjetaEstado !== 'ACTIVA') return
    if (answer.kind === 'answer') return cardSecrets().show(answer.data)
    // The back office may have blocked or closed the card meanwhile.
    if (answer.kind === 'refused') void this.shown.load()
    await showCardDataUnavailableDialog(answer)
  }

  async toggleBlock(): Promise<void> {
    const {card} = this
    if (!card) return
    const {tarjetaEstado: state} = card
    const kind = isPhysical(card) ? 'fisica' : 'digital'
    logCardChoice(card, 'Bloquear Temporalmente', {[`estado_tarjeta_${kind}`]: state})
    const {offers} = meaningOf(state)
    if (!offers) return
    if (offers === 'BLOQUEADA') {
      cardSecrets().hide()
      logToggle(`${funnelOf(card)}_toggle_bloquearTemporalmente`)
    } else if (!isPhysical(card)) logToggle('oPayTarDig_toggle_desbloquearTemporalmente')
    await this.change(card, offers)
  }

  /** Blocking has to be quick and accepts the saved PIN; unblocking always asks for it. */
  private async change(card: Card, wanted: Wanted) {
    if (this.askingPin.has(card.tarjetaId)) return
    this.askingPin.add(card.tarjetaId)
    const asked = wanted === 'ACTIVA' ? requestPinFromUser() : getSavedPinOrRequest()
    const {pinStatus} = await asked.finally(() => this.askingPin.delete(card.tarjetaId))
    if (pinStatus !== 'valid') return
    this.polls.get(card.tarjetaId)?.stop()
    const {answeredAt} = this.shown
    this.settle({...card, tarjetaEstado: onTheWayTo(wanted)})
    const answer = await sendCardState(card, wanted)
    // The user may have seen the new state before this response arrived, and be changing it back.
    const isOvertaken = this.known.get(card.tarjetaId)?.card.tarjetaEstado === onTheWayFrom(wanted)
    if (this.hasLeft || isOvertaken) return
    if (answer.kind === 'answer') {
      // "undecided": the page keeps its state until the card is loaded again.
      if (answer.data === 'accepted') this.follow(card)
      return
    }
    this.settle(card, answeredAt)
    // The card may have changed all the same, or by the back office. Until it is loaded, `answeredAt` marks the page as
    // out of date.
    if (this.isShown(card)) void this.shown.load()
    if (isSignedOutOrCancelled(answer)) return
    // Shown even without a response, because a user who has lost the card must not believe that it is blocked.
    await showCardStateProblem(card)
  }

  /** Loads the card. Returns `undefined` without a response. */
  private async look(): Promise<Card | undefined> {
    const {card} = this
    const told = card && resultOf(heedClosedSession(await fetchCard(card)))
    if (!told || this.hasLeft) return undefined
    // A response without a card means that the issuer is still working on the change.
    if (!told.card) this.follow(card, every)
    const now = told.card ?? {...card, tarjetaEstado: onTheWayFrom(card.tarjetaEstado) ?? card.tarjetaEstado}
    this.tell(now)
    return now
  }

  /** Polls until the issuer has finished the change. */
  private follow(card: Card, firstAfter = 0) {
    this.polls.get(card.tarjetaId)?.stop()
    let asked = 0
    const ask = async () => {
      if (++asked === 5 && areCardsInSight()) {
        OrvelToastController.showClosable('Estamos tardando más de lo normal', 'warning', 3)
      }
      const answer = await fetchCard(card, {timeout: 4})
      // A lost response says nothing about the card.
      const isOpen = answer.kind === 'lost' || (answer.kind === 'answer' && !answer.data.card)
      if (isOpen) return 'again'
      const now = resultOf(answer)?.card
      if (now && !this.hasLeft) {
        this.settle(now)
        void wallet().refreshQuietly()
      }
      return 'done'
    }
    const giveUp = async () => {
      void wallet().refreshQuietly()
      if (areCardsInSight() && (await showCardBlockingDelay(card))) this.follow(card)
    }
    const limits = {times: 15, within: 20_000}
    this.polls.set(card.tarjetaId, poll(ask, {every, firstAfter, ...limits, onLimit: () => void giveUp()}))
  }

  private settle(card: Card, at?: Date) {
    this.tell(card, at)
    if (this.isShown(card)) this.shown.set(card, at)
  }

  /** Updates the state on the tile, and on the card's page if it is open. */
  private tell(card: Card, at = new Date()) {
    this.known.set(card.tarjetaId, {card, at, home: wallet().home})
    if (!this.isShown(card)) return
    clearTimeout(this.fading)
    const isActive = card.tarjetaEstado === 'ACTIVA'
    const isReleased = isActive && this.card?.tarjetaEstado === 'ACTIVANDO'
    if (!isActive) this.showsState = true
    else if (isReleased) this.fading = setTimeout(() => runInAction(() => (this.showsState = false)), 3000)
    else this.showsState = false
  }

  private isShown({tarjetaId}: Card) {
    return this.card?.tarjetaId === tarjetaId
  }

  dispose() {
    this.hasLeft = true
    clearTimeout(this.fading)
    for (const following of this.polls.values()) following.stop()
  }
}

export const cardHome = perUser(() => new CardHome())
