import type {MapCamera} from '../../design/map/MapCamera'
import type {Bounds} from '../../design/map/mapProps'
import type {Place} from '../../platform/position'

const few = 3

export const isWithin = ({north, south, east, west}: Bounds, {latitude, longitude}: Place) =>
  latitude < north && latitude > south && longitude < east && longitude > west

/** Where stations are few, the streets around somebody alone would be an empty map. */
export function showNearest(camera: MapCamera, from: Place, stations: Place[]) {
  const nearest = stations.slice(0, few)
  const {view} = camera
  if (view && nearest.length && !nearest.some(place => isWithin(view.bounds, place))) camera.fit([from, ...nearest])
}
