import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {MapCamera} from '@/design/map/MapCamera'
import type {MapMarker} from '@/design/map/mapProps'
import {log} from '@/platform/log'
import type {Place} from '@/platform/position'
import {showCourierNotice} from '../../courierNotice'
import {markerOf, nearestWith, offers, type NimboPoint} from '../../points/nimboPoint'
import {openingHours} from '../../points/openingHours'
import {searchedMarker} from '../../points/PointsMap'
import {fetchNimboPointDetail, type NimboPointDetail} from '../../points/pointsApi'
import {findPointsFrom} from '../../points/pointsFile'
import {syncNimboPoints} from '../../points/syncNimboPoints'
import {fetchShipmentQuote, type ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'

/** Id of the service of points where parcels can be collected. */
const collecting = 24

export const addressMarker = 'address'

/** Returns "24/7", the week's hours in one line, or an empty text for a point without hours. */
export function hoursSummary(schedule: NimboPointDetail['horarios']): string {
  if (schedule?.fullTime) return '24/7'
  return openingHours(schedule)?.join(' ').replace('Lun - Vie', 'Lun a Vie') ?? ''
}

const outside = {findPointsFrom, syncNimboPoints, fetchNimboPointDetail, fetchShipmentQuote}

/** Price and details of the chosen destination. Without a price it can't be used. */
type Offer = {quote?: ShipmentQuote; /** Only for points. */ detail?: NimboPointDetail}

/** The choice of the destination: the address itself or a point near it. Choosing one requests its price. */
export class DestinationMap {
  /** All points where parcels can be collected, nearest first. `undefined` until they have been read. */
  private collecting: NimboPoint[] | undefined = undefined
  /** Loaded once all points are stored, or the back end has said that there are none. */
  readonly catalogue: Loadable<boolean>
  choice: 'address' | NimboPoint | undefined = undefined
  readonly offer: Loadable<Offer>
  /** Ids of points that the back end has refused as a destination, and to which it has told no price since. */
  unavailable: string[] = []
  readonly camera: MapCamera

  constructor(
    private draft: ShipmentDraft,
    private ask = outside,
  ) {
    this.camera = new MapCamera(this.place)
    this.offer = new Loadable(() => this.fetchOffer())
    this.catalogue = new Loadable(() => this.updateCatalogue())
    makeAutoObservable<this, 'draft' | 'ask'>(
      this,
      {camera: false, offer: false, catalogue: false, draft: false, ask: false},
      {autoBind: true},
    )
  }

  get quote() {
    return this.offer.value?.quote
  }

  get detail() {
    return this.offer.value?.detail
  }

  /** The place from which distances are measured. */
  get place(): Place {
    return this.draft.place!
  }

  get isForAddress() {
    return this.draft.delivery === 'address'
  }

  async start() {
    if (this.isForAddress) void this.chooseAddress()
    await this.load()
    await this.catalogue.load()
  }

  private async updateCatalogue(): Promise<boolean> {
    const isUpToDate = await this.ask.syncNimboPoints()
    await this.load()
    if (isUpToDate) runInAction(() => (this.collecting ??= []))
    return !!this.collecting
  }

  /** The map moves only for the first points, and not if the user has dragged it away. */
  private async load(movesMap = !this.collecting && this.camera.shows(this.place)) {
    try {
      const points = await this.ask.findPointsFrom(this.place)
      // Without a stored catalogue the list is empty, too, which does not mean that there are no points.
      if (!points.length) return
      runInAction(() => (this.collecting = points.filter(point => offers(point, collecting))))
      // Once the user has chosen something, the map does not move any more.
      if (movesMap && !this.choice) this.camera.fit([this.place, ...(this.points ?? []).slice(0, 3)])
    } catch (error) {
      log.error('[DestinationMap] error ', error)
    }
  }

  /** Shows the points near another place that the user has searched for, and drops the last choice. */
  lookAround() {
    this.offer.forget()
    this.choice = undefined
    return this.load(true)
  }

  /** The nearest points, and the chosen one. */
  get points(): NimboPoint[] | undefined {
    const chosen = this.choice === 'address' ? undefined : this.choice
    return this.collecting && nearestWith(chosen, this.collecting, collecting)
  }

  get markers(): MapMarker[] {
    const points = (this.collecting ?? []).map(markerOf)
    const own = {id: addressMarker, ...this.place, picture: 'marker_location_address.png', label: 'Tu destino'}
    return this.isForAddress ? [own, ...points] : points
  }

  /** The place near which the user looks for a point, until they choose one. */
  get searched(): MapMarker[] {
    return this.isForAddress || this.choice ? [] : [{...this.place, ...searchedMarker}]
  }

  chooseAddress() {
    return this.choose('address', this.place)
  }

  async choosePoint(point: NimboPoint) {
    if (!this.unavailable.includes(point.id)) await this.choose(point, point)
  }

  private choose(choice: 'address' | NimboPoint, place: Place) {
    this.choice = choice
    this.camera.moveTo(place)
    this.offer.forget()
    return this.offer.load()
  }

  /** Updates price and day of delivery when the user returns, and loads points that are still missing. */
  freshen() {
    if (!this.collecting) void this.catalogue.load()
    return this.choice && this.offer.load()
  }

  pointOf(marker: string) {
    return this.collecting?.find(({id}) => id === marker)
  }

  /** Requests the price, and the details of a point. Returns `undefined` without a response, which offers a retry. */
  private async fetchOffer(): Promise<Offer | undefined> {
    const {choice} = this
    const {bag, origin} = this.draft
    const {fetchShipmentQuote: quote, fetchNimboPointDetail: tell} = this.ask
    const to = typeof choice === 'object' ? choice.id : this.place
    const [price, point] = await Promise.all([
      quote(bag!.size, origin!.idNimbo, to),
      typeof to === 'string' ? tell(to) : undefined,
    ])
    if (price.kind === 'lost' || (point && point.kind !== 'answer')) return undefined
    const others = this.unavailable.filter(id => id !== to)
    const isRefused = price.kind === 'refused' && typeof to === 'string'
    runInAction(() => (this.unavailable = isRefused ? [...others, to] : others))
    if (price.kind === 'answer') return {quote: price.data.total > 0 ? price.data : undefined, detail: point?.data}
    // The user may have chosen another destination meanwhile.
    if (choice === this.choice) showCourierNotice(price.message || 'No podemos enviar a este destino. Elige otro.')
    return {}
  }

  /** Empty for a point that has no hours, or whose hours are unknown. */
  get hours() {
    const {choice, detail} = this
    if (!detail || !choice || choice === 'address') return ''
    const isAlwaysOpen = detail.horarios?.fullTime ?? choice.fullTime
    return isAlwaysOpen ? '24/7' : hoursSummary(detail.horarios)
  }

  get canContinue() {
    return !!this.quote && !!this.choice && (this.choice === 'address' || !!this.hours)
  }

  confirm() {
    if (this.choice === 'address') this.draft.confirmAddress()
    else if (this.choice && this.detail) this.draft.confirmPoint(this.choice, this.detail)
  }
}
