import type {MapCamera} from '@/design/map/MapCamera'
import type {Place} from '@/platform/position'
import {distanceMetres} from '@/values/distance'

/** What a map of the streets around somebody shows to each side. */
const streetsMetres = 400

type Options = {
  /** So many stations are to be in sight. */
  few?: number
  /** Their pins may reach under what lies over the map: on a small phone every bit of room counts. */
  margin?: number
}

/** The streets around a place; where stations are few, as much around it as has some, which the result says. */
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
