import type {MapCamera} from '../../design/map/MapCamera'
import type {Place} from '../../platform/position'
import {distanceMetres} from '../../values/distance'

const few = 3
/** What a map of the streets around somebody shows to each side. */
const streetsMetres = 400

/** The streets around a place; where stations are few, as much around it as has some. */
export function showNearest(camera: MapCamera, from: Place, stations: Place[]) {
  const nearest = stations.slice(0, few)
  if (nearest[0] && distanceMetres(from, nearest[0]) > streetsMetres) camera.fit([from, ...nearest])
  else camera.moveTo(from)
}
