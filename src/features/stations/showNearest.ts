import type {MapCamera} from '@/design/map/MapCamera'
import type {Place} from '@/platform/position'
import {distanceMetres} from '@/values/distance'

/** Metres that a map at street level shows to each side. */
const streetsMetres = 400

type Options = {
  /** Number of stations that have to be visible. */
  few?: number
  /** Distance of the markers to the map's edges. Small, because on small phones little of the map is visible. */
  margin?: number
}

/** Shows the streets around a place. Zooms out if stations are further away, and returns whether it did. */
export function showNearest(
  camera: MapCamera,
  from: Place,
  stations: Place[],
  {few = 3, margin = 32}: Options = {},
): boolean {
  const nearest = stations.slice(0, few)
  const isFar = !!nearest[0] && distanceMetres(from, nearest[0]) > streetsMetres
  if (isFar) camera.fit([from, ...nearest], margin)
  else camera.moveTo(from)
  return isFar
}
