import {makeAutoObservable} from 'mobx'
import {returnToRoute} from '../../design/navigation'
import {resultOf} from '../../network/operation'
import {preferences} from '../../platform/preferences'
import {perUser} from '../../session/perUser'
import {showZezError} from './ZezErrorPage'
import {getZezCardTopUps, getZezUserData, zezComplaint} from './zezApi'
import type {ZezCard, ZezPromotion, ZezTopUp, ZezUserData} from './zezRecords'

const freshFor = 24 * 3600

/** A card that is used without being kept. */
export const guestCard = (tarjetaId: string, alias: string): ZezCard => ({
  tarjetaId,
  alias,
  cargas: [],
  isALT: false,
  montoALT: 0,
  idFormaPago: '',
})

/** The person's transit cards, and the one that they are looking at. */
class TransitCardStore {
  state: 'loading' | 'ready' | {error: string} = 'loading'
  cards: ZezCard[] = []
  promotion: ZezPromotion | undefined = undefined
  /** Of the chosen card, newest first. */
  topUps: ZezTopUp[] = []
  hasMore = true
  isLoadingMore = false
  isNoticeClosed = false
  /** How often the person has come back to their cards: each time the page begins anew. */
  returns = 0
  private chosen: ZezCard | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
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

  get hasTopUps() {
    return this.cards.some(({cargas}) => cargas.length > 0)
  }

  /** A fresh top-up still has to be held to a totem. Those of the night need none. */
  isActivationDue(now = Date.now()) {
    const latest = this.selectedCard?.cargas.find(({tipoRecarga}) => tipoRecarga === 'RA')
    return !this.isNoticeClosed && !!latest && now / 1000 - latest.transaccionFechaUtc < freshFor
  }

  comeBack(card = this.cards[0]): Promise<void> {
    this.returns++
    if (card) this.select(card)
    return this.load()
  }

  closeNotice() {
    this.isNoticeClosed = true
  }

  async load(): Promise<void> {
    if (this.state !== 'ready') this.state = 'loading'
    const answer = await getZezUserData()
    if (answer.kind === 'answer') this.take(answer.data)
    else this.fail(zezComplaint(answer))
  }

  /** The same for who has them in sight: what is known stays when nobody answers. */
  async refresh(): Promise<ZezCard[] | undefined> {
    const data = resultOf(await getZezUserData())
    if (data) this.take(data)
    return data?.tarjetas
  }

  select(card: ZezCard) {
    this.chosen = card
    this.topUps = card.cargas
    this.hasMore = true
    this.isLoadingMore = false
  }

  async loadMore(): Promise<void> {
    const {selectedCard: card} = this
    const oldest = this.topUps.at(-1)
    if (!card || !oldest || !this.hasMore || this.isLoadingMore) return
    this.isLoadingMore = true
    const older = resultOf(await getZezCardTopUps(card.tarjetaId, oldest.transaccionFechaUtc))
    // Another card may have been chosen meanwhile.
    if (card !== this.selectedCard) return
    if (!older) await showZezError('Error al cargar mas elementos')
    this.append(older)
  }

  private append(older: ZezTopUp[] | undefined) {
    this.isLoadingMore = false
    if (!older) return
    this.topUps = [...this.topUps, ...older]
    this.hasMore = older.length > 0
  }

  private take({tarjetas, promociones, tyc}: ZezUserData) {
    const selected = tarjetas.find(({tarjetaId}) => tarjetaId === this.selectedCard?.tarjetaId) ?? tarjetas[0]
    this.cards = tarjetas
    this.promotion = promociones[0]
    this.isNoticeClosed = false
    this.state = 'ready'
    if (selected) this.select(selected)
    else this.chosen = undefined
    void keepTexts({tyc_spot: tyc.tycZez, tyc_alt: tyc.tycALT, bases_promo: promociones[0]?.tycPromocion})
  }

  private fail(error: string) {
    this.state = {error}
  }
}

export const transitCards = perUser(() => new TransitCardStore())

/** The pages with legal texts read them from here. */
async function keepTexts(texts: Record<string, string | undefined>) {
  for (const [key, text] of Object.entries(texts)) if (text !== undefined) await preferences.write(key, text)
}

/** Back to the cards, brought up to date. */
export function returnToZezHome(): void {
  returnToRoute('/zez')
  void transitCards().comeBack()
}
