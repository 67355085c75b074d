import {distanceMetres} from '@/values/distance'
import {isWithin, type VisibleMapArea, type Place} from './mapProps'

export type CameraMove = {centre: Place; zoom: number} | {around: Place[]; margin: number}

const streetZoom = 15

/** Position and moves of a map. Moves can be requested before the map has been rendered. */
export class MapCamera {
  /** The view after the last move. `undefined` until the map has been rendered. */
  view?: VisibleMapArea
  /** A move is running. */
  isMoving = false
  private sentTo?: Place
  private next?: CameraMove
  /** The maps that show this camera. Two pages may show the same map, one over the other: the upper one moves. */
  private drivers: ((move: CameraMove) => void)[] = []

  constructor(
    readonly start: Place,
    readonly startZoom = streetZoom,
  ) {}

  /** Returns the centre of the map, or the target of a running move. */
  get aim(): Place {
    return (this.isMoving ? this.sentTo : this.view?.centre) ?? this.start
  }

  /** Whether a place is visible, or the target of a running move. `true` until the map has been rendered. */
  shows(place: Place): boolean {
    if (!this.view) return true
    return this.isMoving ? distanceMetres(this.aim, place) < 1 : isWithin(this.view.bounds, place)
  }

  moveTo({latitude, longitude}: Place, zoom = streetZoom) {
    this.go({centre: {latitude, longitude}, zoom})
  }

  /** Moves a place to the centre and keeps the zoom. */
  centre(place: Place) {
    this.moveTo(place, this.view?.zoom)
  }

  /** Shows all of these places, with a margin around them. */
  fit(places: Place[], margin = 48) {
    if (places.length === 1) this.moveTo(places[0]!)
    else if (places.length) this.go({around: places, margin})
  }

  private go(move: CameraMove) {
    this.isMoving = true
    this.sentTo = 'centre' in move ? move.centre : move.around[0]
    const driver = this.drivers.at(-1)
    if (driver) driver(move)
    else this.next = move
  }

  /** Called by the map at the end of each move. */
  rest(view: VisibleMapArea) {
    this.isMoving = false
    this.view = view
  }

  /** Connects a map that carries out the moves. Returns a function that disconnects it. */
  obey(driver: (move: CameraMove) => void) {
    this.drivers.push(driver)
    const {next} = this
    this.next = undefined
    if (next) driver(next)
    return () => {
      this.drivers = this.drivers.filter(other => other !== driver)
    }
  }
}
