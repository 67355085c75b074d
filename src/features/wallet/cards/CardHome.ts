import {makeAutoObservable, observable, observableRef, runInAction} from 'mobx'
import {currentPageName} from '@/design/navigation'
import {OrvelToastController} from '@/design/toast'
import {isKnownEnd} from '@/network/change'
import {resultOf} from '@/network/operation'
import {poll, type Poll} from '@/network/poll'
import {perUser} from '@/session/perUser'
import {getSavedPinOrRequest, requestPinFromUser} from '@/features/pin'
import type {WalletCard, WalletHomeInfo} from '../walletData'
import {wallet} from '../WalletStore'
import {showCardBlockingDelay, showCardDataUnavailableDialog, showCardStateProblem} from './cardDialogs'
import {logCardChoice, logToggle, funnelOf} from './cardEvents'
import {isPhysical, type Card} from './cardRecords'
import type {CardState} from './cardStates'
import {cardSecrets} from './cardSecrets'
import {fetchCard, fetchCardSecrets, sendCardState} from './cardsApi'

type Wanted = 'BLOQUEADA' | 'ACTIVA'
const onTheWayTo = {BLOQUEADA: 'BLOQUEANDO', ACTIVA: 'ACTIVANDO'} as const

/** Who has gone on to something else is not called back: the tiles tell how a card is. */
const areCardsInSight = () => !!currentPageName()?.startsWith('/orvelpay/tarjetas')

/** The card whose page is open, and the changes that the issuer still works on. */
export class CardHome {
  card: Card | undefined = undefined
  /** What happens to the card is told over its face; an active one needs no words. */
  showsState = false
  /** By the card's id: what is known of its state since the wallet's home was told. */
  private known = observable.map<string, {state: CardState; home: WalletHomeInfo | undefined}>({}, {deep: false})
  private polls = new Map<string, Poll>()
  private fading: ReturnType<typeof setTimeout> | undefined
  private hasLeft = false

  constructor() {
    makeAutoObservable<this, 'known' | 'polls' | 'fading' | 'hasLeft'>(
      this,
      {card: observableRef, known: false, polls: false, fading: false, hasLeft: false},
      {autoBind: true},
    )
  }

  setCard(card: Card) {
    cardSecrets().hide()
    this.know(card, card.tarjetaEstado)
    this.show(card)
    this.showsState = card.tarjetaEstado !== 'ACTIVA'
  }

  /** As the tiles of all cards show it. */
  stateOf({tarjetaId, tarjetaEstadoOrvel}: WalletCard): CardState {
    const known = this.known.get(tarjetaId)
    return (known?.home === wallet().home && known?.state) || tarjetaEstadoOrvel
  }

  /** Shows what a shop asks for, to who gives the PIN. */
  async showData(): Promise<void> {
    const {card} = this
    if (!card) return
    if ((await requestPinFromUser()).pinStatus !== 'valid') return
    const answer = await fetchCardSecrets(card)
    if (answer.kind !== 'answer') return showCardDataUnavailableDialog(answer)
    // The person may have gone on to another card, or away.
    if (this.card === card) await cardSecrets().show(answer.data)
  }

  async toggleBlock(): Promise<void> {
    const {card} = this
    if (!card) return
    const {tarjetaEstado: state} = card
    const kind = isPhysical(card) ? 'fisica' : 'digital'
    logCardChoice(card, 'Bloquear Temporalmente', {[`estado_tarjeta_${kind}`]: state})
    if (state === 'ACTIVA') {
      cardSecrets().hide()
      logToggle(`${funnelOf(card)}_toggle_bloquearTemporalmente`)
      await this.change(card, 'BLOQUEADA')
    } else if (state === 'BLOQUEADA') {
      if (!isPhysical(card)) logToggle('oPayTarDig_toggle_desbloquearTemporalmente')
      await this.change(card, 'ACTIVA')
    }
  }

  /** Who blocks a card is in a hurry; who releases one has to show who they are. */
  private async change(card: Card, wanted: Wanted) {
    const {pinStatus} = await (wanted === 'ACTIVA' ? requestPinFromUser() : getSavedPinOrRequest())
    if (pinStatus !== 'valid') return
    this.polls.get(card.tarjetaId)?.stop()
    this.mark(card, onTheWayTo[wanted])
    const answer = await sendCardState(card, wanted)
    if (this.hasLeft) return
    if (answer.kind === 'answer') {
      // Undecided: what is shown holds until the card is read again.
      if (answer.data === 'accepted') this.follow(card)
      return
    }
    this.settle(card)
    void this.lookAgain(card)
    if (isKnownEnd(answer)) return
    // Also when nobody has answered at all: who has lost a card must not believe that it is safe.
    await showCardStateProblem(card)
  }

  /** What could not be changed may have been changed by the back office meanwhile. */
  private async lookAgain(card: Card) {
    const {card: now} = resultOf(await fetchCard(card)) ?? {}
    if (now && !this.hasLeft) this.settle(now)
  }

  /** Asks until the issuer is done. */
  private follow(card: Card) {
    let asked = 0
    const ask = async () => {
      if (++asked === 5 && areCardsInSight()) {
        OrvelToastController.showClosable('Estamos tardando más de lo normal', 'warning', 3)
      }
      const answer = await fetchCard(card, {timeout: 4})
      // Silence says nothing about the card.
      const isOpen = answer.kind === 'lost' || (answer.kind === 'answer' && !answer.data.card)
      if (isOpen) return 'again'
      const now = resultOf(answer)?.card
      if (now && !this.hasLeft) {
        this.settle(now)
        void wallet().refresh()
      }
      return 'done'
    }
    const giveUp = async () => {
      void wallet().refresh()
      if (areCardsInSight() && (await showCardBlockingDelay(card))) this.follow(card)
    }
    const limits = {times: 15, within: 20_000}
    this.polls.set(card.tarjetaId, poll(ask, {every: 1000, ...limits, onLimit: () => void giveUp()}))
  }

  private mark(card: Card, state: CardState) {
    this.know(card, state)
    clearTimeout(this.fading)
    this.showsState = true
    if (this.isShown(card)) this.show({...card, tarjetaEstado: state})
  }

  private know({tarjetaId}: Card, state: CardState) {
    this.known.set(tarjetaId, {state, home: wallet().home})
  }

  private settle(card: Card) {
    this.know(card, card.tarjetaEstado)
    // Another card's page may be open by now.
    if (!this.isShown(card)) return
    const isActive = card.tarjetaEstado === 'ACTIVA'
    const isReleased = isActive && this.card?.tarjetaEstado === 'ACTIVANDO'
    this.show(card)
    if (!isActive) this.showsState = true
    else if (isReleased) this.fading = setTimeout(() => runInAction(() => (this.showsState = false)), 3000)
    else this.showsState = false
  }

  private isShown({tarjetaId}: Card) {
    return this.card?.tarjetaId === tarjetaId
  }

  private show(card: Card) {
    clearTimeout(this.fading)
    this.card = card
  }

  dispose() {
    this.hasLeft = true
    clearTimeout(this.fading)
    for (const following of this.polls.values()) following.stop()
  }
}

export const cardHome = perUser(() => new CardHome())
