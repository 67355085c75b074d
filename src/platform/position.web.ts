import {log} from './log'
import {PositionHolder, type LocationPermission, type Place} from './PositionHolder'

export {santiago} from './PositionHolder'
export type {LocationPermission, Place}

/** Accepts a position that is up to 10 seconds old: some browsers report it to a second page only when it changes. */
const precise = {enableHighAccuracy: true, maximumAge: 10_000}

const locate = (options: PositionOptions = precise) =>
  new Promise<GeolocationPosition>((found, fail) => navigator.geolocation.getCurrentPosition(found, fail, options))

const placeOf = ({coords: {latitude, longitude}}: GeolocationPosition): Place => ({latitude, longitude})

const isError = (error: unknown, code: 'PERMISSION_DENIED' | 'POSITION_UNAVAILABLE') =>
  error instanceof GeolocationPositionError && error.code === error[code]

/**
 * Locates the phone roughly. A known position of any age is returned at once. The time limit does not include the
 * permission prompt.
 */
const look = () => locate({timeout: 1000, maximumAge: Infinity})

async function permission(): Promise<LocationPermission> {
  // Some browsers report no status before the position has been requested.
  const state = (await navigator.permissions?.query({name: 'geolocation'}).catch(() => undefined))?.state
  if (state === 'granted') return 'granted'
  return state === 'denied' ? 'permanentlyDenied' : 'denied'
}

export const position = new PositionHolder({
  permission,
  async request() {
    try {
      await look()
    } catch (error) {
      // The user may have closed the prompt without a decision, and can be asked again.
      if (isError(error, 'PERMISSION_DENIED')) return permission()
    }
    return 'granted'
  },
  // Browsers have no query for the location service: only a search that ends with POSITION_UNAVAILABLE shows that it is
  // off. A timeout does not.
  async isOn(searches) {
    // A search would prompt a user who has not decided yet.
    if (!searches || (await permission()) !== 'granted') return true
    return look().then(
      () => true,
      error => !isError(error, 'POSITION_UNAVAILABLE'),
    )
  },
  locate: () => locate().then(placeOf),
  // Browsers soon forget the last position, but can find a rough one quickly.
  async recall() {
    if ((await permission()) !== 'granted') return undefined
    const known = await locate({timeout: 1000, maximumAge: 5 * 60_000})
    return {place: placeOf(known), at: known.timestamp}
  },
  watch(tell, _metres, fail) {
    const watching = navigator.geolocation.watchPosition(
      found => tell(placeOf(found)),
      error => {
        log.error('Error obteniendo la nueva ubicación ', error.message)
        fail(isError(error, 'PERMISSION_DENIED'))
      },
      precise,
    )
    return () => navigator.geolocation.clearWatch(watching)
  },
})
