/*
 * Builds links that open directions to a station in other apps, and finds out which of those apps
 * are installed. Each entry pairs a `start` link, which `findDirectionsApps` tests with
 * `canOpenLink`, with a `link` function that turns a trip into the app's own URL format. A trip
 * without `from` still gives a usable link, just without a starting point.
 */
import {canOpenLink} from '@/platform/pages/installedApps'
import type {Place} from '@/platform/position'

type Trip = {
  /** `undefined` while the user's location is unknown: the apps then determine it themselves. */
  from: Place | undefined
  to: Place
  /** The station's address: street and commune. */
  destination: string
}

export type DirectionsApp = {
  name: string
  icon: string
  /** Link that shows whether the app is installed. */
  start: string
  link: (trip: Trip) => string
  /** A taxi app. */
  isRide?: boolean
}

const mapsPage = 'https://www.google.com/maps/dir/'
const uberRide = 'a1111c8c-c720-46c3-8534-2fcdd730040d'

/** Returns a number with at least one decimal. */
const decimal = (degrees: number) => (Number.isInteger(degrees) ? degrees.toFixed(1) : String(degrees))
/**
 * Latitude comes first: latitude 4 and longitude -74.5 give "4.0,-74.5".
 */
const pair = ({latitude, longitude}: Place) => `${decimal(latitude)},${decimal(longitude)}`
const corner = (name: string, {latitude, longitude}: Place) =>
  `&${name}[latitude]=${decimal(latitude)}&${name}[longitude]=${decimal(longitude)}`

export const directionsApps: DirectionsApp[] = [
  {
    name: 'Waze',
    icon: 'lib/assets/waze.jpg',
    start: 'waze://',
    link: ({to}) => `waze://?ll=${pair(to)}&navigate=yes`,
  },
  {
    name: 'Google Maps',
    icon: 'lib/assets/google-maps.jpg',
    start: mapsPage,
    link: ({from, destination}) =>
      `${mapsPage}?api=1${from ? `&origin=${pair(from)}` : ''}&destination=${encodeURIComponent(destination)}` +
      '&directionsmode=driving',
  },
  {
    name: 'Uber',
    icon: 'lib/assets/uber.png',
    start: 'uber://',
    isRide: true,
    // Without `from`, the pickup coordinates are left out and only the drop-off is sent.
    link: ({from, to}) =>
      `uber://?action=setPickup${from ? corner('pickup', from) : ''}${corner('dropoff', to)}&product_id=${uberRide}`,
  },
  {
    name: 'Cabify',
    icon: 'lib/assets/cabify.jpg',
    start: 'cabify://',
    isRide: true,
    link: ({from, to, destination}) => {
      // The order matters: the start, if known, comes before the station. The address travels as
      // the station's `name`.
      const stops = [...(from ? [{loc: from}] : []), {loc: {...to, name: destination}}]
      return `cabify://cabify/journey?json=${encodeURIComponent(JSON.stringify({stops}))}`
    },
  },
]

/** Returns the installed apps. */
export async function findDirectionsApps(): Promise<DirectionsApp[]> {
  // `Promise.all` keeps the order of the list, so `answers[index]` belongs to the app at the same
  // index.
  const answers = await Promise.all(directionsApps.map(({start}) => canOpenLink(start)))
  return directionsApps.filter((_, index) => answers[index])
}
