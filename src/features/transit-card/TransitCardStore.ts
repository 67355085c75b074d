import {makeAutoObservable, reaction, runInAction} from 'mobx'
import type {Older} from '@/design/lists/ListEnd'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {returnToRoute} from '@/design/navigation'
import {reasonOf, resultOf} from '@/network/operation'
import {preferences} from '@/platform/preferences'
import {endSeenPayments} from '@/session/payments/recall'
import {perUser} from '@/session/perUser'
import {untilNow} from '@/values/dates'
import {getZezCardTopUps, getZezUserData} from './zezApi'
import type {ZezCard, ZezPromotion, ZezTopUp, ZezUserData} from './zezRecords'

const freshFor = 24 * 3600

/** A card that is used once and not saved. */
export const guestCard = (tarjetaId: string, alias: string): ZezCard => ({
  tarjetaId,
  alias,
  cargas: [],
  isALT: false,
  montoALT: 0,
  idFormaPago: '',
})

/** The user's transit cards, and the selected one. */
class TransitCardStore {
  readonly account: Loadable<ZezUserData, string>
  /** Older top-ups of the selected card, which are loaded page by page. */
  readonly older: Older
  /** Number of returns to the home. Each one resets the page. */
  returns = 0
  /** Whether a response has allowed to show the promotion since it was shown last. */
  isPromotionDue = false
  /** The new card that the user describes. Going back from its page keeps it. */
  newCard = {number: '', alias: ''}
  /** The last paid top-up: the known cards lack it until the next response. */
  private paid: {tarjetaId: string; at: number} | undefined = undefined
  private chosen: ZezCard | undefined = undefined
  private olderTopUps: ZezTopUp[] = []

  constructor() {
    this.account = new Loadable(() => this.fetch())
    this.older = new Loadable(() => this.fetchOlder())
    makeAutoObservable(this, {account: false, older: false}, {autoBind: true})
    // Not in `fetch`: `account` ignores a response that arrives after that of a later request.
    reaction(
      () => this.account.value,
      user => user && this.selectAmong(user.tarjetas),
    )
  }

  /** The operator's reason why the cards could not be loaded. */
  get complaint() {
    return this.account.reason ?? ''
  }

  get cards(): ZezCard[] {
    return this.account.value?.tarjetas ?? []
  }

  get promotion(): ZezPromotion | undefined {
    return this.account.value?.promociones[0]
  }

  /** Top-ups of the selected card, newest first. */
  get topUps(): ZezTopUp[] {
    return [...(this.selectedCard?.cargas ?? []), ...this.olderTopUps]
  }

  get selectedCard() {
    return this.chosen ?? this.cards[0]
  }

  get selectedIndex() {
    return Math.max(
      0,
      this.cards.findIndex(({tarjetaId}) => tarjetaId === this.selectedCard?.tarjetaId),
    )
  }

  /** Also `true` when the top-ups are unknown. */
  get hasTopUps() {
    return this.cards.some(({cargas}) => cargas?.length !== 0)
  }

  isKept({tarjetaId}: ZezCard) {
    return this.cards.some(card => card.tarjetaId === tarjetaId)
  }

  /** Whether the user still has to activate a recent top-up at a totem. Nightly top-ups don't need that. */
  isActivationDue(now = Date.now()) {
    const {paid, selectedCard: card} = this
    const latest = card?.cargas?.find(({tipoRecarga}) => tipoRecarga === 'RA')
    const paidAt = Math.max(latest?.transaccionFechaUtc ?? 0, paid && paid.tarjetaId === card?.tarjetaId ? paid.at : 0)
    return now / 1000 - paidAt < freshFor
  }

  /** Loads the cards again after a top-up, and marks them as outdated until then. */
  reloadTopUps(paidCard?: ZezCard) {
    if (paidCard) this.paid = {tarjetaId: paidCard.tarjetaId, at: Date.now() / 1000}
    this.account.outdate()
    void this.account.load()
  }

  describeNewCard(changes: Partial<TransitCardStore['newCard']> = {number: '', alias: ''}) {
    Object.assign(this.newCard, changes)
  }

  notePromotionShown() {
    this.isPromotionDue = false
  }

  comeBack(): Promise<boolean> {
    this.returns++
    this.selectAmong(this.cards)
    return this.account.load()
  }

  /** Keeps the selected card if it is still in the list, and its older top-ups if they still follow the others. */
  private selectAmong(cards: ZezCard[]) {
    const card = cards.find(({tarjetaId}) => tarjetaId === this.selectedCard?.tarjetaId)
    const oldest = card?.cargas?.at(-1)?.transaccionId
    const place = this.topUps.findIndex(({transaccionId}) => transaccionId === oldest)
    if (!card || place < 0) return this.select(card ?? cards[0])
    this.olderTopUps = this.topUps.slice(place + 1)
    this.chosen = card
    noteSeen(card.cargas)
  }

  /** Returns `undefined` without a response. */
  async refresh(): Promise<ZezCard[] | undefined> {
    return (await this.account.load()) ? this.cards : undefined
  }

  select(card: ZezCard | undefined) {
    this.chosen = card
    this.olderTopUps = []
    this.older.forget()
    noteSeen(card?.cargas)
  }

  private async fetch(): Promise<ZezUserData | Failed<string>> {
    const answer = await getZezUserData()
    if (answer.kind !== 'answer') return new Failed(reasonOf(answer))
    const {promociones, tyc} = answer.data
    const [promotion] = promociones
    if (promotion && promotion.nVecesPopUp > 0) runInAction(() => (this.isPromotionDue = true))
    const rules = promotion && (promotion.tycPromocion ?? '')
    void keepTexts({tyc_spot: tyc?.tycZez, tyc_alt: tyc?.tycALT, bases_promo: rules})
    return answer.data
  }

  private async fetchOlder() {
    const {selectedCard: card} = this
    if (!card || (card.cargas && !this.topUps.length)) return 'none'
    const last = this.topUps.at(-1)?.transaccionId
    const oldest = this.topUps.findLast(({transaccionFechaUtc}) => transaccionFechaUtc !== undefined)
    const until = this.topUps.length ? oldest?.transaccionFechaUtc : untilNow()
    if (!until) return undefined
    const older = resultOf(await getZezCardTopUps(card.tarjetaId, until))
    // Another card may have been chosen meanwhile, or its top-ups loaded again with new ones.
    const isNext = card.tarjetaId === this.selectedCard?.tarjetaId && last === this.topUps.at(-1)?.transaccionId
    if (isNext && older) runInAction(() => this.olderTopUps.push(...older))
    noteSeen(older)
    return older && (older.length ? 'some' : 'none')
  }
}

const noteSeen = (topUps: ZezTopUp[] = []) => void endSeenPayments(topUps.map(({transaccionId}) => transaccionId))

export const transitCards = perUser(() => new TransitCardStore())

/** Stores the legal texts for the pages that show them. */
async function keepTexts(texts: Record<string, string | undefined>) {
  for (const [key, text] of Object.entries(texts)) if (text !== undefined) await preferences.write(key, text)
}

/** Returns to the cards and loads them again. */
export function returnToZezHome(): void {
  returnToRoute('/zez')
  void transitCards().comeBack()
}
