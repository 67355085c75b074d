import {decimalText, withThousandsDots} from './thousands'

type Place = {latitude: number; longitude: number}

const earthRadiusKm = 6378
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** As the crow flies, on a sphere. */
export function distanceKm(from: Place, to: Place): number {
  const [south, north] = [radians(from.latitude), radians(to.latitude)]
  const cosine =
    Math.sin(south) * Math.sin(north) +
    Math.cos(south) * Math.cos(north) * Math.cos(radians(from.longitude - to.longitude))
  // Rounding may carry the sum for one and the same place beyond 1, which is no cosine.
  return earthRadiusKm * Math.acos(Math.min(1, Math.max(-1, cosine)))
}

export const distanceMetres = (from: Place, to: Place) => distanceKm(from, to) * 1000

/** "0,4", "12" or "1.234": one decimal as long as it tells something. */
export const formatDistanceKm = (km: number) =>
  Math.round(km * 10) < 10 ? decimalText(km, 1, 1) : withThousandsDots(km)
