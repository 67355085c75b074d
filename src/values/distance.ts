import {decimalText, withThousandsDots} from './thousands'

type Place = {latitude: number; longitude: number}

const earthRadiusKm = 6378
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Returns the great-circle distance. */
export function distanceKm(from: Place, to: Place): number {
  const [south, north] = [radians(from.latitude), radians(to.latitude)]
  const cosine =
    Math.sin(south) * Math.sin(north) +
    Math.cos(south) * Math.cos(north) * Math.cos(radians(from.longitude - to.longitude))
  // For two equal places, rounding may raise the cosine above 1, where `Math.acos` returns `NaN`.
  return earthRadiusKm * Math.acos(Math.min(1, Math.max(-1, cosine)))
}

export const distanceMetres = (from: Place, to: Place) => distanceKm(from, to) * 1000

/** "0,4", "12" or "1.234": one decimal below 1 km, none above. */
export const formatDistanceKm = (km: number) =>
  Math.round(km * 10) < 10 ? decimalText(km, 1, 1) : withThousandsDots(km)

/** "0,4 km", or an empty text for an unknown distance. */
export const distanceText = (km: number | undefined) => (km === undefined ? '' : `${formatDistanceKm(km)} km`)
