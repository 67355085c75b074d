import {makeAutoObservable, runInAction} from 'mobx'
import {MapCamera} from '../../../design/map/MapCamera'
import type {MapMarker} from '../../../design/map/mapProps'
import {log} from '../../../platform/log'
import {position, santiago, type Place} from '../../../platform/position'
import {latestOnly} from '../../../values/latest'
import {markerOf, nearestWith, offers, type NimboPoint} from './nimboPoint'
import {findPointsFrom} from './pointsFile'
import {syncNimboPoints} from './syncNimboPoints'

/** So far around its middle a map of streets shows at least. */
const seenKm = 0.6

/** The points around somebody, or around a place that they have looked for; it lives as long as its page. */
export class PointsMap {
  /** All, nearest first; nothing before they have been read. */
  points: NimboPoint[] | undefined = undefined
  /** This phone has no catalogue yet, and none could be had. */
  isCatalogueMissing = false
  service = 0
  position: Place = position.latest ?? santiago
  /** A place or a point that the person has chosen: distances are told from there. */
  reference: Place | undefined = undefined
  selected: NimboPoint | undefined = undefined
  readonly camera = new MapCamera(this.position)

  private latest = latestOnly()
  private stopFollowing = () => {}
  private isLeft = false

  constructor(
    private find = findPointsFrom,
    private sync = syncNimboPoints,
  ) {
    makeAutoObservable<this, 'latest' | 'find' | 'sync'>(
      this,
      {camera: false, latest: false, find: false, sync: false},
      {autoBind: true},
    )
  }

  async start() {
    void this.goToMyLocation()
    await this.load()
    await this.updateCatalogue()
    if (!this.reference) this.showNearest(this.position)
  }

  async updateCatalogue() {
    this.isCatalogueMissing = false
    const isUpToDate = await this.sync()
    await this.load()
    runInAction(() => {
      if (isUpToDate) this.points ??= []
      this.isCatalogueMissing = !this.points
    })
  }

  leave() {
    this.isLeft = true
    this.stopFollowing()
  }

  async load() {
    const found = this.find(this.reference ?? this.position).catch((error: unknown) => {
      log.error('[PointsMap] error ', error)
      return []
    })
    const points = await this.latest(found)
    // A new phone has no catalogue yet: that is not a place without points.
    if (points?.length) runInAction(() => (this.points = points))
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

  chooseService(code: number) {
    this.service = code
  }

  select(point: NimboPoint) {
    this.selected = point
    return this.lookAt(point)
  }

  async search(place: Place) {
    this.selected = undefined
    await this.lookAt(place)
    this.showNearest(place)
  }

  /** Where points are few, the streets around a place alone would be an empty map. */
  private showNearest(from: Place) {
    const [first, ...others] = this.nearest
    if (first && first.distance > seenKm) this.camera.fit([from, first, ...others.slice(0, 2)])
  }

  private lookAt({latitude, longitude}: Place) {
    this.reference = {latitude, longitude}
    this.camera.moveTo(this.reference)
    return this.load()
  }

  /** False when the app may not know where that is. */
  async goToMyLocation(): Promise<boolean> {
    this.reference = undefined
    this.selected = undefined
    const isAllowed = await position.isAllowed({asks: true})
    const place = isAllowed ? ((await position.find()) ?? (await position.recall())) : undefined
    this.moveTo(place ?? this.position)
    this.stopFollowing()
    if (isAllowed && !this.isLeft) this.stopFollowing = position.follow(this.moveTo)
    return isAllowed
  }

  private moveTo(place: Place) {
    this.position = place
    if (this.reference) return
    this.camera.moveTo(place)
    void this.load()
  }
}
