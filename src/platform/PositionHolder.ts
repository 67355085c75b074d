import {distanceMetres} from '../values/distance'
import {log} from './log'

export type Place = {latitude: number; longitude: number}

/** The middle of the capital: where maps look as long as nobody knows where the person is. */
export const santiago: Place = {latitude: -33.437799, longitude: -70.650429}

/** Shorter moves change no distance that anybody would notice. */
const noticedMetres = 100

/** A phone that was told no for good does not ask again: only its settings can change that. */
export type LocationPermission = 'granted' | 'denied' | 'permanentlyDenied'

type Locator = {
  permission: () => Promise<LocationPermission>
  /** Asks the person. */
  request: () => Promise<LocationPermission>
  /** Whether the phone looks for its place at all, whoever may know it. */
  isOn: () => Promise<boolean>
  /** Where the phone is now; may take for ever. */
  locate: () => Promise<Place>
  /** Where it was when somebody last asked. */
  recall: () => Promise<Place | undefined>
  /** Tells each new place, about every so many metres, until the result is called. */
  watch: (tell: (place: Place) => void, metres: number) => () => void
}

/** Where the person is, and the steps until the app may know it. */
export class PositionHolder {
  /** As last found; nothing before. */
  latest: Place | undefined

  constructor(private locator: Locator) {}

  /** Without a question to the person. */
  permission() {
    return this.locator.permission()
  }

  request() {
    return this.locator.request()
  }

  isOn() {
    return this.locator.isOn()
  }

  /** Whether the phone's place may be used; asks the person once where that is still open. */
  async isAllowed({asks = false} = {}): Promise<boolean> {
    try {
      if (!(await this.isOn())) return false
      const permission = await this.permission()
      return (asks && permission === 'denied' ? await this.request() : permission) === 'granted'
    } catch (error) {
      log.debug('[PositionHolder] no permission: ', error)
      return false
    }
  }

  /**
   * Tells where the person is, and again whenever they have moved on by 100 metres or more, until the result is called.
   * Whoever has found them a moment ago says where: another's find is no news to this one.
   */
  follow(tell: (place: Place) => void, told?: Place): () => void {
    return this.locator.watch(place => {
      log.debug(`Nueva posición: ${place.latitude}, ${place.longitude}`)
      this.latest = place
      if (told && distanceMetres(told, place) < noticedMetres) return
      told = place
      tell(place)
    }, noticedMetres)
  }

  /** A fresh position; nothing when there is none in time. */
  async find(withinMs = 2000): Promise<Place | undefined> {
    let timer: ReturnType<typeof setTimeout> | undefined
    const limit = new Promise<undefined>(pass => (timer = setTimeout(() => pass(undefined), withinMs)))
    try {
      const located = this.locator.locate().then(place => (this.latest = place))
      return await Promise.race([located, limit])
    } catch (error) {
      log.debug('[PositionHolder] no position: ', error)
      return undefined
    } finally {
      clearTimeout(timer)
    }
  }

  /** The latest position that anybody knows, without waiting for a new one: the phone may know more than the app. */
  async recall(): Promise<Place | undefined> {
    const known = await this.locator.recall().catch(() => undefined)
    return (this.latest = known ?? this.latest)
  }
}
