import {log} from './log'
import {PositionHolder, type LocationPermission, type Place} from './PositionHolder'

export {santiago} from './PositionHolder'
export type {LocationPermission, Place}

/** What another page has found a moment ago counts: some browsers tell it to the next one only when it changes. */
const precise = {enableHighAccuracy: true, maximumAge: 10_000}

const locate = (options: PositionOptions = precise) =>
  new Promise<GeolocationPosition>((found, fail) => navigator.geolocation.getCurrentPosition(found, fail, options))

const placeOf = ({coords: {latitude, longitude}}: GeolocationPosition): Place => ({latitude, longitude})

const isError = (error: unknown, code: 'PERMISSION_DENIED' | 'POSITION_UNAVAILABLE') =>
  error instanceof GeolocationPositionError && error.code === error[code]

/** A place that somebody has found before is answered at once; the limit does not run while the person is asked. */
const look = () => locate({timeout: 1000, maximumAge: Infinity})

async function permission(): Promise<LocationPermission> {
  // Some browsers do not tell before they have been asked for the position itself.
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
      // Somebody who only closes the question may be asked again.
      if (isError(error, 'PERMISSION_DENIED')) return permission()
    }
    return 'granted'
  },
  // Nobody tells it but a search that ends with nothing; one that takes its time has begun at least.
  async isOn(searches) {
    // To look would ask whoever has not been asked yet.
    if (!searches || (await permission()) !== 'granted') return true
    return look().then(
      () => true,
      error => !isError(error, 'POSITION_UNAVAILABLE'),
    )
  },
  locate: () => locate().then(placeOf),
  // A browser remembers nothing for long, but a rough look is quick.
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
