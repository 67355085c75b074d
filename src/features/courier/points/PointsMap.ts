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
/** Kilometres around its centre that the map shows at `streetZoom`. */
const visibleKm = 0.6

/** The points around the user, or around a place that they have searched for. */
export class PointsMap {
  /** All points, sorted by their distance from `from`. `undefined` until they have been read. */
  private found: {from: Place; points: NimboPoint[]} | undefined = undefined
  /** Loaded once all points are stored, or the back end has said that there are none. */
  readonly catalogue: Loadable<boolean>
  service = 0
  private chosen: NimboPoint | undefined = undefined
  readonly camera = new MapCamera(position.latest ?? santiago)
  readonly place = new UserLocation(this.camera, {
    show: () => this.showNearest(),
    // Once the user has zoomed out, the map no longer follows their location.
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
    const isFirst = !this.found
    const from = this.place.centre
    const found = this.find(from).catch((error: unknown) => {
      log.error('[PointsMap] error ', error)
      return []
    })
    const points = await this.latest(found)
    // Without a stored catalogue the list is empty, too, which does not mean that there are no points.
    if (!points?.length) return
    runInAction(() => (this.found = {from, points}))
    // A newer catalogue does not move the map, which the user may have dragged meanwhile.
    if (isFirst && this.place.isLookedAt) this.showNearest()
  }

  /** All points, nearest first. `undefined` until they have been read. */
  get points(): NimboPoint[] | undefined {
    const {centre} = this.place
    if (!this.found || this.found.from === centre) return this.found?.points
    return this.found.points
      .map(point => ({...point, distance: distanceKm(centre, point)}))
      .sort((one, other) => one.distance - other.distance)
  }

  /** The chosen point, until the map returns to the user's location. */
  get selected(): NimboPoint | undefined {
    return this.place.searched && this.chosen
  }

  /** The nearest points with the wanted service, and the chosen one. */
  get nearest(): NimboPoint[] {
    return nearestWith(this.selected, this.points ?? [], this.service)
  }

  get markers(): MapMarker[] {
    const {points = [], selected, service} = this
    return points.filter(point => point.id === selected?.id || offers(point, service)).map(markerOf)
  }

  /** The place that the user has searched for, unless it is a point. */
  get searched(): MapMarker[] {
    const {searched} = this.place
    return searched && !this.selected ? [{...searched, ...searchedMarker}] : []
  }

  chooseService(code: number) {
    this.service = code
  }

  select(point: NimboPoint) {
    this.chosen = point
    this.place.search(placeOf(point))
  }

  search(place: Place) {
    this.chosen = undefined
    this.place.search(placeOf(place))
  }

  /** Shows the streets around the centre, and zooms out if the nearest point lies outside them. */
  private showNearest() {
    const {centre} = this.place
    const [first, ...others] = this.nearest
    if (!this.selected && first && first.distance > visibleKm) this.camera.fit([centre, first, ...others.slice(0, 2)])
    else this.camera.moveTo(centre)
  }
}

const placeOf = ({latitude, longitude}: Place): Place => ({latitude, longitude})
