import {log} from './log'
import {PositionHolder, type LocationPermission, type Place} from './PositionHolder'

export {santiago} from './PositionHolder'
export type {LocationPermission, Place}

/** Accepts a position that is up to 10 seconds old: some browsers report it to a second page only when it changes. */
const precise = {enableHighAccuracy: true, maximumAge: 10_000}

/** Some browsers report no status before the position has been requested. */
const reportedStatus = async () =>
  (await navigator.permissions?.query({name: 'geolocation'}).catch(() => undefined))?.state

/**
 * Whether the last search was allowed, although the browser does not report it: Safari's status stays 'prompt' up to
 * version 18.
 */
let isSilentlyAllowed = false

async function locate(options: PositionOptions = precise) {
  let isAllowed = true
  try {
    return await new Promise<GeolocationPosition>((found, fail) =>
      navigator.geolocation.getCurrentPosition(found, fail, options),
    )
  } catch (error) {
    isAllowed = !isError(error, 'PERMISSION_DENIED')
    throw error
  } finally {
    isSilentlyAllowed = isAllowed && (await reportedStatus()) !== 'granted'
  }
}

const placeOf = ({coords: {latitude, longitude}}: GeolocationPosition): Place => ({latitude, longitude})

const isError = (error: unknown, code: 'PERMISSION_DENIED' | 'POSITION_UNAVAILABLE') =>
  error instanceof GeolocationPositionError && error.code === error[code]

/**
 * Locates the phone roughly. A known position of any age is returned at once. The time limit does not include the
 * permission prompt.
 */
const look = () => locate({timeout: 1000, maximumAge: Infinity})

async function permission(): Promise<LocationPermission> {
  const status = await reportedStatus()
  if (status === 'denied') return 'permanentlyDenied'
  return status === 'granted' || isSilentlyAllowed ? 'granted' : 'denied'
}

/** Milliseconds. Users need longer to answer a prompt: a browser that refuses sooner shows none any more. */
const minAnswerMs = 300

export const position = new PositionHolder({
  permission,
  async request() {
    const askedAt = Date.now()
    try {
      await look()
    } catch (error) {
      if (isError(error, 'PERMISSION_DENIED')) {
        // The user may have closed the prompt without a decision, and can be asked again.
        return Date.now() - askedAt < minAnswerMs ? 'permanentlyDenied' : permission()
      }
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
