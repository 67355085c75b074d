import type {Place} from '@/platform/PositionHolder'
import type {MapCamera} from './MapCamera'

export type {Place}

export type MapMarker = Place & {
  id: string
  /** A picture of the catalogue. */
  picture: string
  /** Its width; 40 when nothing is said. */
  size?: number
  /** The picture's middle stands on the place, not its foot. */
  isCentred?: boolean
  /** What it is called for people who cannot see it; also what tests tap. */
  label?: string
  /** Is only there to be seen. */
  isOff?: boolean
  /** A short text in a small disc at its corner. */
  badge?: {text: string; color: string}
}

export type Bounds = {north: number; south: number; east: number; west: number}

export function isWithin({north, south, east, west}: Bounds, {latitude, longitude}: Place) {
  // The edge where east meets west may lie in between.
  const isBetween = west <= east ? longitude >= west && longitude <= east : longitude >= west || longitude <= east
  return latitude >= south && latitude <= north && isBetween
}

/** What a map shows once it has come to rest. */
export type MapView = {centre: Place; zoom: number; bounds: Bounds}

export type Edges = {top?: number; right?: number; bottom?: number; left?: number}

export type MapProps = {
  camera: MapCamera
  markers?: readonly MapMarker[]
  /** This marker is drawn larger and never disappears in a group. */
  selected?: string
  /** Beside the others: they never disappear in a group. */
  apart?: readonly MapMarker[]
  /**
   * Markers that would crowd each other are drawn as one disc with their number, which opens when it is tapped. With this
   * only the first of them is drawn, of all within so many metres at a zoom.
   */
  thinning?: (zoom: number) => number
  /** Whether a list beside the map names it too: keys find it there, and pass its pin by. */
  isListed?: (id: string) => boolean
  ownPosition?: Place
  /** What panels cover: the camera brings places into the middle of the rest. */
  padding?: Edges
  onMarkerTap?: (id: string) => void
  /** Beside all markers. */
  onTap?: (place: Place) => void
  /** Somebody puts a finger on the map, whatever comes of it. */
  onTouch?: () => void
  onMoveStart?: () => void
  onIdle?: (view: MapView) => void
}
