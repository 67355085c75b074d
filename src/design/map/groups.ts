import type {Bounds, MapMarker, MapProps, VisibleMapArea, Place} from './mapProps'

/** A marker on the map, for one place or for a group of markers. */
export type DrawnMarker = MapMarker & {members?: MapMarker[]}

/** For each zoom level, the distance in metres below which markers form a group. */
const metresByZoom: [zoom: number, metres: number][] = [
  [3, 300_000],
  [4, 150_000],
  [5, 100_000],
  [6, 35_000],
  [7, 25_000],
  [8, 20_000],
  [9, 7500],
  [10, 5000],
  [11, 2500],
  [12, 351.5625],
  [13, 175.78125],
  [14, 150.890625],
  [15, 0],
]

export function groupingMetres(zoom: number) {
  const reached = metresByZoom.filter(([from]) => from <= Math.max(3, zoom))
  return reached.at(-1)![1]
}

const radians = Math.PI / 180
const earthRadius = 6_371_000

function metresBetween(one: Place, other: Place) {
  const down = Math.sin(((other.latitude - one.latitude) * radians) / 2)
  const across = Math.sin(((other.longitude - one.longitude) * radians) / 2)
  const share = down ** 2 + Math.cos(one.latitude * radians) * Math.cos(other.latitude * radians) * across ** 2
  return 2 * earthRadius * Math.asin(Math.min(1, Math.sqrt(share)))
}

/** Groups markers in the order of the list: each one that is still free takes all free ones within the distance. */
export function groupMarkers(markers: readonly MapMarker[], metres: number): DrawnMarker[] {
  if (!metres) return [...markers]
  const free = new FreeMarkers(markers, metres)
  const drawn: DrawnMarker[] = []
  for (const first of markers) {
    const members = free.takeAround(first)
    if (members.length) drawn.push(members.length > 1 ? discFor(members) : first)
  }
  return drawn
}

/**
 * Markers by grid cell. Neighbours can only be in adjacent cells, so thousands of markers are grouped in a few
 * milliseconds.
 */
class FreeMarkers {
  private cells = new Map<number, MapMarker[]>()
  private free = new Set<MapMarker>()
  private tall: number
  private wide: number

  constructor(
    markers: readonly MapMarker[],
    private metres: number,
  ) {
    const farthest = markers.reduce((most, {latitude}) => Math.max(most, Math.abs(latitude)), 0)
    this.tall = (metres / earthRadius / radians) * 1.001
    this.wide = this.tall / Math.cos(Math.min(89, farthest + this.tall) * radians)
    for (const marker of markers) {
      this.free.add(marker)
      const cell = this.cellOf(marker, 0, 0)
      const others = this.cells.get(cell)
      if (others) others.push(marker)
      else this.cells.set(cell, [marker])
    }
  }

  private cellOf({latitude, longitude}: Place, rows: number, columns: number) {
    return (Math.floor(latitude / this.tall) + rows) * 1e7 + Math.floor(longitude / this.wide) + columns
  }

  /**
   * Removes the marker and all free ones near it and returns them. Returns an empty list if it is already in a group.
   */
  takeAround(first: MapMarker): MapMarker[] {
    if (!this.free.delete(first)) return []
    const taken = [first]
    for (let row = -1; row <= 1; row++) {
      for (let column = -1; column <= 1; column++) {
        for (const marker of this.cells.get(this.cellOf(first, row, column)) ?? []) {
          if (!this.free.has(marker) || metresBetween(first, marker) >= this.metres) continue
          this.free.delete(marker)
          taken.push(marker)
        }
      }
    }
    return taken
  }
}

function discFor(members: MapMarker[]): DrawnMarker {
  const mean = (read: (marker: MapMarker) => number) =>
    members.reduce((sum, marker) => sum + read(marker), 0) / members.length
  const [latitude, longitude] = [mean(marker => marker.latitude), mean(marker => marker.longitude)]
  return {id: `cluster_${latitude},${longitude}`, latitude, longitude, members, picture: '', size: 44}
}

/** Returns the margin around an opened group, for the height of the map. */
export const groupMargin = (members: number, height: number) => height * (members <= 6 ? 0.15 : 0.1)

const grouped = new WeakMap<readonly MapMarker[], Map<number, DrawnMarker[]>>()

/**
 * Returns the groups for a distance. They are cached, so that they stay the same when the user zooms out and in again.
 */
function groupsOf(markers: readonly MapMarker[], metres: number) {
  const known = grouped.get(markers) ?? new Map<number, DrawnMarker[]>()
  grouped.set(markers, known)
  let drawn = known.get(metres)
  if (!drawn) known.set(metres, (drawn = groupMarkers(markers, metres)))
  return drawn
}

/** Returns the markers to render: in or near the visible area, and not hidden behind others. */
export function markersInSight(
  {markers = [], apart = [], selected, thinning}: MapProps,
  {bounds, zoom}: VisibleMapArea,
): DrawnMarker[] {
  const groups = groupsOf(markers, (thinning ?? groupingMetres)(zoom))
  const all = thinning ? groups.map(group => group.members?.[0] ?? group) : groups
  const isNear = nearTo(bounds)
  const chosen = markers.find(({id}) => id === selected)
  const seen = all.filter(marker => marker !== chosen && isNear(marker))
  const drawn = seen.length > 200 ? withoutHidden(seen, zoom) : seen
  return [...drawn, ...apart, ...(chosen ? [chosen] : [])]
}

/** Returns a check for places on the screen or up to half a screen away, whose markers are ready when the map moves. */
function nearTo({north, south, east, west}: Bounds) {
  const [tall, wide] = [(north - south) / 2, (east - west) / 2]
  return ({latitude, longitude}: Place) =>
    latitude < north + tall && latitude > south - tall && longitude < east + wide && longitude > west - wide
}

/** Drops markers at nearly the same point of the screen, because only the first of them would be visible. */
function withoutHidden(markers: DrawnMarker[], zoom: number) {
  const degrees = (360 / (256 * 2 ** zoom)) * 20
  const spots = new Set<string>()
  return markers.filter(({latitude, longitude}) => {
    const spot = `${Math.round(latitude / degrees)},${Math.round(longitude / degrees)}`
    return !spots.has(spot) && spots.add(spot)
  })
}
