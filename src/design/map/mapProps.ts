import type {Place} from '@/platform/PositionHolder'
import type {MapCamera} from './MapCamera'

export type {Place}

export type MapMarker = Place & {
  id: string
  /** Name of a picture of the catalogue. */
  picture: string
  /** Width; 40 by default. */
  size?: number
  /** Places the middle of the picture on the position, not its lower end. */
  isCentred?: boolean
  /** Name for screen readers and tests. */
  label?: string
  /** Cannot be tapped. */
  isOff?: boolean
  /** A short text in a small disc at the corner of the marker. */
  badge?: {text: string; color: string}
}

export type Bounds = {north: number; south: number; east: number; west: number}

export function isWithin({north, south, east, west}: Bounds, {latitude, longitude}: Place) {
  // An area across the 180th meridian has its west edge east of its east edge.
  const isBetween = west <= east ? longitude >= west && longitude <= east : longitude >= west || longitude <= east
  return latitude >= south && latitude <= north && isBetween
}

/** The visible part of a map after a move. */
export type VisibleMapArea = {centre: Place; zoom: number; bounds: Bounds}

export type Edges = {top?: number; right?: number; bottom?: number; left?: number}

export type MapProps = {
  camera: MapCamera
  markers?: readonly MapMarker[]
  /** Id of a marker that is larger and never becomes part of a group. */
  selected?: string
  /** Further markers, which never become part of a group. */
  apart?: readonly MapMarker[]
  /**
   * By default, markers that are close together form a group: a disc with their number, which opens when tapped. With
   * `thinning`, only the first marker within the returned distance in metres is shown instead.
   */
  thinning?: (zoom: number) => number
  /**
   * Whether a list beside the map contains the marker, too. The keyboard then reaches it there and skips the marker.
   */
  isListed?: (id: string) => boolean
  ownPosition?: Place
  /** Edges that panels cover. The camera centres places in the remaining part. */
  padding?: Edges
  onMarkerTap?: (id: string) => void
  /** Called for a tap beside all markers. */
  onTap?: (place: Place) => void
  /** Called at each touch of the map. */
  onTouch?: () => void
  /** Called when the map begins to move, also when the app moves it. */
  onMoveStart?: () => void
  onIdle?: (view: VisibleMapArea) => void
}
