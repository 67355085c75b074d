import type {MapView, Place} from './mapProps'

export type CameraMove = {centre: Place; zoom: number} | {around: Place[]; margin: number}

const streetZoom = 15

/** Where a map looks. Its moves may be asked for before the map has been drawn. */
export class MapCamera {
  /** As the map came to rest last; nothing before it has been drawn. */
  view?: MapView
  /** Is on its way to where it was sent last. */
  isMoving = false
  private sentTo?: Place
  private next?: CameraMove
  /** Two pages may show the same map, one over the other: the upper one moves. */
  private drivers: ((move: CameraMove) => void)[] = []

  constructor(
    readonly start: Place,
    readonly startZoom = streetZoom,
  ) {}

  /** Where it looks, or is on its way to. */
  get aim(): Place {
    return (this.isMoving ? this.sentTo : this.view?.centre) ?? this.start
  }

  moveTo({latitude, longitude}: Place, zoom = streetZoom) {
    this.go({centre: {latitude, longitude}, zoom})
  }

  /** Brings a place into the middle, from as far as the map is. */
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

  /** For the map itself, as the next. */
  rest(view: MapView) {
    this.isMoving = false
    this.view = view
  }

  /** It carries out the moves until it is taken away. */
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
