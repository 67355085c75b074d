import {makeAutoObservable, runInAction} from 'mobx'
import {MapCamera} from '../../../../design/map/MapCamera'
import type {MapMarker} from '../../../../design/map/mapProps'
import {log} from '../../../../platform/log'
import type {Place} from '../../../../platform/position'
import {latestOnly} from '../../../../values/latest'
import {resultOf} from '../../../../network/operation'
import {reasonOf} from '../../courierApi'
import {showCourierNotice} from '../../courierNotice'
import {markerOf, nearestWith, offers, type NimboPoint} from '../../points/nimboPoint'
import {openingHours} from '../../points/openingHours'
import {fetchNimboPointDetail, type NimboPointDetail} from '../../points/pointsApi'
import {findPointsFrom} from '../../points/pointsFile'
import {syncNimboPoints} from '../../points/syncNimboPoints'
import {fetchShipmentQuote, type ShipmentQuote} from '../quotesApi'
import type {ShipmentDraft} from '../ShipmentDraft'

/** Parcels can be collected there. */
const collecting = 24

export const addressMarker = 'address'

/** "24/7", the week in a line, or nothing for a point that never opens. */
export function hoursSummary(schedule: NimboPointDetail['horarios']): string {
  if (schedule.fullTime) return '24/7'
  if (!schedule.horarioAtencion.length) return ''
  return openingHours(schedule).join(' ').replace('Lun - Vie', 'Lun a Vie')
}

const outside = {findPointsFrom, syncNimboPoints, fetchNimboPointDetail, fetchShipmentQuote}

/** Where the parcel may go: to the address itself, or to a point near it. Each choice is priced at once. */
export class DestinationMap {
  /** All where parcels can be collected, nearest first; nothing before they have been read. */
  private collecting: NimboPoint[] | undefined = undefined
  /** This phone has no catalogue yet, and none could be had. */
  isCatalogueMissing = false
  choice: 'address' | NimboPoint | undefined = undefined
  /** Of the chosen point. */
  detail: NimboPointDetail | undefined = undefined
  quote: ShipmentQuote | undefined = undefined
  isQuoting = false
  /** Points to which nothing can be sent from here. */
  unavailable: string[] = []
  readonly camera: MapCamera

  private latest = latestOnly()

  constructor(
    private draft: ShipmentDraft,
    private ask = outside,
  ) {
    this.camera = new MapCamera(this.place)
    makeAutoObservable<this, 'draft' | 'ask' | 'latest'>(
      this,
      {camera: false, draft: false, ask: false, latest: false},
      {autoBind: true},
    )
  }

  /** From where distances are told. */
  get place(): Place {
    return this.draft.place!
  }

  get isForAddress() {
    return this.draft.delivery === 'address'
  }

  async start() {
    if (this.isForAddress) void this.chooseAddress()
    await this.load()
    await this.updateCatalogue()
  }

  async updateCatalogue() {
    this.isCatalogueMissing = false
    const isUpToDate = await this.ask.syncNimboPoints()
    await this.load()
    runInAction(() => {
      if (isUpToDate) this.collecting ??= []
      this.isCatalogueMissing = !this.collecting
    })
  }

  private async load(isFirst = !this.collecting) {
    try {
      const points = await this.ask.findPointsFrom(this.place)
      // A new phone has no catalogue yet: that is not a place without points.
      if (!points.length) return
      runInAction(() => (this.collecting = points.filter(point => offers(point, collecting))))
      // Whoever has moved the map meanwhile is not taken back.
      if (isFirst && !this.choice) this.camera.fit([this.place, ...(this.points ?? []).slice(0, 3)])
    } catch (error) {
      log.error('[DestinationMap] error ', error)
    }
  }

  /** Near another place, which the person has looked for. What was still asked about the last choice counts no more. */
  lookAround() {
    void this.latest(Promise.resolve())
    this.choice = undefined
    this.quote = undefined
    this.detail = undefined
    this.isQuoting = false
    return this.load(true)
  }

  /** The nearest few, and the chosen one. */
  get points(): NimboPoint[] | undefined {
    const chosen = this.choice === 'address' ? undefined : this.choice
    return this.collecting && nearestWith(chosen, this.collecting, collecting)
  }

  get markers(): MapMarker[] {
    const points = (this.collecting ?? []).map(markerOf)
    const own = {id: addressMarker, ...this.place, picture: 'marker_location_address.png', label: 'Tu destino'}
    return this.isForAddress ? [own, ...points] : points
  }

  chooseAddress() {
    this.choice = 'address'
    this.camera.moveTo(this.place)
    return this.price(this.place)
  }

  /** False when its hours could not be had, without which nobody can go on. */
  async choosePoint(point: NimboPoint): Promise<boolean> {
    if (this.unavailable.includes(point.id)) return true
    this.choice = point
    this.camera.moveTo(point)
    return this.price(point.id)
  }

  pointOf(marker: string) {
    return this.collecting?.find(({id}) => id === marker)
  }

  /** The price, and the hours of a point: whichever destination was chosen last counts. */
  private async price(to: string | Place): Promise<boolean> {
    const {bag, origin} = this.draft
    const {fetchShipmentQuote: quote, fetchNimboPointDetail: tell} = this.ask
    this.quote = undefined
    this.detail = undefined
    this.isQuoting = true
    const answers = await this.latest(
      Promise.all([
        quote(bag!.size, origin!.idNimbo, to, {showLoader: false}),
        typeof to === 'string' ? tell(to, {showLoader: false}) : undefined,
      ]),
    )
    if (!answers) return true
    const [price, point] = answers
    const quoted = resultOf(price)
    runInAction(() => {
      this.isQuoting = false
      this.quote = quoted && quoted.total > 0 ? quoted : undefined
      this.detail = point && resultOf(point)
      // Without an answer it may still be possible.
      if (typeof to === 'string' && price.kind === 'refused') this.unavailable.push(to)
    })
    if (price.kind !== 'answer') {
      showCourierNotice(reasonOf(price) || 'No pudimos consultar este destino. Inténtalo nuevamente.')
    }
    return !quoted || !point || point.kind === 'answer'
  }

  get hours() {
    return this.detail ? hoursSummary(this.detail.horarios) : ''
  }

  get canContinue() {
    return !!this.quote && !!this.choice && (this.choice === 'address' || !!this.hours)
  }

  confirm() {
    if (this.choice === 'address') this.draft.confirmAddress()
    else if (this.detail) this.draft.confirmPoint(this.detail)
  }
}
