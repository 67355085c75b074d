import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {MapCamera} from '@/design/map/MapCamera'
import type {MapMarker} from '@/design/map/mapProps'
import {UserLocation} from '@/design/map/UserLocation'
import {log} from '@/platform/log'
import {position, santiago, type Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import {latestOnly} from '@/values/latest'
import {markerOf, nearestWith, offers, type NimboPoint} from './nimboPoint'
import {findPointsFrom} from './pointsFile'
import {syncNimboPoints} from './syncNimboPoints'

export const searchedMarker = {id: 'searched', picture: 'marker_location_address.png', label: 'Lugar buscado'}

const streetZoom = 15
/** So far around its middle a map of streets shows at least. */
const seenKm = 0.6

/** The points around somebody, or around a place that they have looked for; it lives as long as its page. */
export class PointsMap {
  /** All, nearest first from where they were asked for; nothing before they have been read. */
  private found: {from: Place; points: NimboPoint[]} | undefined = undefined
  /** Is there once the phone knows all points, or has heard that there are none. */
  readonly catalogue: Loadable<boolean>
  service = 0
  selected: NimboPoint | undefined = undefined
  readonly camera = new MapCamera(position.latest ?? santiago)
  readonly place = new UserLocation(this.camera, {
    show: () => this.showNearest(),
    // Whoever looks at more than the streets is not taken back to them.
    goesAlong: () => (this.camera.view?.zoom ?? streetZoom) >= streetZoom,
  })

  private latest = latestOnly()

  constructor(
    private find = findPointsFrom,
    private sync = syncNimboPoints,
  ) {
    this.catalogue = new Loadable(() => this.updateCatalogue())
    makeAutoObservable<this, 'found' | 'latest' | 'find' | 'sync'>(
      this,
      {found: observableRef, catalogue: false, camera: false, place: false, latest: false, find: false, sync: false},
      {autoBind: true},
    )
  }

  async start() {
    void this.place.locate()
    await this.load()
    await this.catalogue.load()
    if (this.place.isLookedAt) this.showNearest()
  }

  private async updateCatalogue(): Promise<boolean> {
    const isUpToDate = await this.sync()
    await this.load()
    if (isUpToDate) runInAction(() => (this.found ??= {from: this.place.centre, points: []}))
    return !!this.found
  }

  leave() {
    this.place.leave()
  }

  async load() {
    const from = this.place.centre
    const found = this.find(from).catch((error: unknown) => {
      log.error('[PointsMap] error ', error)
      return []
    })
    const points = await this.latest(found)
    // A new phone has no catalogue yet: that is not a place without points.
    if (points?.length) runInAction(() => (this.found = {from, points}))
  }

  /** All, nearest first; nothing before they have been read. */
  get points(): NimboPoint[] | undefined {
    const {centre} = this.place
    if (!this.found || this.found.from === centre) return this.found?.points
    return this.found.points
      .map(point => ({...point, distance: distanceKm(centre, point)}))
      .sort((one, other) => one.distance - other.distance)
  }

  private get offered() {
    return (this.points ?? []).filter(point => offers(point, this.service))
  }

  /** The nearest few, and the chosen one wherever it lies. */
  get nearest(): NimboPoint[] {
    return nearestWith(this.selected, this.offered, this.service)
  }

  get markers(): MapMarker[] {
    return this.offered.map(markerOf)
  }

  /** What the person has looked for, unless it is a point itself. */
  get searched(): MapMarker[] {
    const {searched} = this.place
    return searched && !this.selected ? [{...searched, ...searchedMarker}] : []
  }

  chooseService(code: number) {
    this.service = code
  }

  select(point: NimboPoint) {
    this.selected = point
    this.place.search(placeOf(point))
  }

  unselect() {
    this.selected = undefined
  }

  search(place: Place) {
    this.selected = undefined
    this.place.search(placeOf(place))
  }

  /** Where points are few, the streets around a place alone would be an empty map. */
  private showNearest() {
    const {centre} = this.place
    const [first, ...others] = this.nearest
    if (!this.selected && first && first.distance > seenKm) this.camera.fit([centre, first, ...others.slice(0, 2)])
    else this.camera.moveTo(centre)
  }
}

const placeOf = ({latitude, longitude}: Place): Place => ({latitude, longitude})
