import {canOpenLink} from '@/platform/pages/installedApps'
import type {Place} from '@/platform/position'

type Trip = {
  /** Nothing as long as nobody knows where the person is: the apps then start from where they find them. */
  from: Place | undefined
  to: Place
  /** The station as a person would write it: street and commune. */
  destination: string
}

export type DirectionsApp = {
  name: string
  icon: string
  /** What the phone is asked for, to know whether the app is there. */
  start: string
  link: (trip: Trip) => string
  /** Sends a driver, instead of showing the way to somebody who drives. */
  isRide?: boolean
}

const mapsPage = 'https://www.google.com/maps/dir/'
const uberRide = 'a1111c8c-c720-46c3-8534-2fcdd730040d'

/** With at least one digit behind the point. */
const decimal = (degrees: number) => (Number.isInteger(degrees) ? degrees.toFixed(1) : String(degrees))
const pair = ({latitude, longitude}: Place) => `${decimal(latitude)},${decimal(longitude)}`
const corner = (name: string, {latitude, longitude}: Place) =>
  `&${name}[latitude]=${decimal(latitude)}&${name}[longitude]=${decimal(longitude)}`

/** In the order in which they are offered. */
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
    link: ({from, to}) =>
      `uber://?action=setPickup${from ? corner('pickup', from) : ''}${corner('dropoff', to)}&product_id=${uberRide}`,
  },
  {
    name: 'Cabify',
    icon: 'lib/assets/cabify.jpg',
    start: 'cabify://',
    isRide: true,
    link: ({from, to, destination}) => {
      const stops = [...(from ? [{loc: from}] : []), {loc: {...to, name: destination}}]
      return `cabify://cabify/journey?json=${encodeURIComponent(JSON.stringify({stops}))}`
    },
  },
]

/** Those that this phone can open. */
export async function findDirectionsApps(): Promise<DirectionsApp[]> {
  const answers = await Promise.all(directionsApps.map(({start}) => canOpenLink(start)))
  return directionsApps.filter((_, index) => answers[index])
}
