import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {distanceKm, distanceMetres} from '@/values/distance'
import {log} from './log'

export type Place = {latitude: number; longitude: number}

/** The centre of the capital. Maps show it while the user's position is unknown. */
export const santiago: Place = {latitude: -33.437799, longitude: -70.650429}

/** Shorter moves do not visibly change any distance on the screen. */
const noticedMetres = 100
/** The last known position counts as the present one for this long. */
const presentMs = 2 * 60_000
/** Time limit for a more exact position while the phone already reports each move. */
const followedMs = 500

/** With 'permanentlyDenied' the system shows no prompt any more: the user can only change it in the settings. */
export type LocationPermission = 'granted' | 'denied' | 'permanentlyDenied'

type Locator = {
  permission: () => Promise<LocationPermission>
  /** Shows the system's permission prompt. */
  request: () => Promise<LocationPermission>
  /**
   * Whether the phone's location service is on, for any app. With `searches`, a platform that has no such query may try
   * to locate the phone.
   */
  isOn: (searches: boolean) => Promise<boolean>
  /** Returns the current position. May never settle. */
  locate: () => Promise<Place>
  /** Returns the last position that the system knows, and its time. */
  recall: () => Promise<{place: Place; at: number} | undefined>
  /**
   * Calls `tell` with each new position, about every `metres`, and `fail` when the position is lost, with `true` when
   * the watch has ended. Returns a function that stops it.
   */
  watch: (tell: (place: Place) => void, metres: number, fail: (isOver: boolean) => void) => () => void
}

type Follower = {tell: (place: Place) => void; told?: Place}

/** The user's position and the permission to read it, shared by all pages. */
export class PositionHolder {
  /** The last known position. */
  latest: Place | undefined = undefined
  private foundAt = -Infinity
  private followers = new Set<Follower>()
  private stopWatching: (() => void) | undefined = undefined
  /** The phone reports each move, so `latest` is the present position. */
  private isTold = false

  constructor(private locator: Locator) {
    makeAutoObservable<this, 'locator' | 'foundAt' | 'followers' | 'stopWatching' | 'isTold'>(this, {
      latest: observableRef,
      present: false,
      isFollowing: false,
      locator: false,
      foundAt: false,
      followers: false,
      stopWatching: false,
      isTold: false,
    })
  }

  /** The current position, or `undefined` when it is unknown or too old. */
  get present(): Place | undefined {
    return this.isTold || Date.now() - this.foundAt < presentMs ? this.latest : undefined
  }

  /** Returns the distance from the last known position. Observers are rendered again when the position changes. */
  kmTo(place: Place): number | undefined {
    return this.latest && distanceKm(this.latest, place)
  }

  /** Returns the permission without a prompt. */
  permission() {
    return this.locator.permission()
  }

  request() {
    return this.locator.request()
  }

  isOn() {
    return this.locator.isOn(true)
  }

  /** Whether the app may use the position. With `asks`, the user is prompted if they have not decided yet. */
  async isAllowed({asks = false} = {}): Promise<boolean> {
    try {
      if (!(await this.locator.isOn(false))) return false
      const permission = await this.permission()
      return (asks && permission === 'denied' ? await this.request() : permission) === 'granted'
    } catch (error) {
      log.debug('[PositionHolder] no permission: ', error)
      return false
    }
  }

  /**
   * Calls `tell` with the user's position, and again after each move of at least 100 metres. Returns a function that
   * stops it. With `told`, a position that the caller already has, the first call waits until the user has moved away
   * from it.
   */
  follow(tell: (place: Place) => void, told?: Place): () => void {
    const follower = {tell, told}
    this.followers.add(follower)
    // A phone that is already being watched reports nothing before the next move.
    if (this.isTold) inform(follower, this.latest!)
    else this.watch()
    return () => {
      this.followers.delete(follower)
      if (!this.followers.size) this.stop()
    }
  }

  /** False when the watch has ended and callers have to call `follow` again. */
  get isFollowing() {
    return !!this.stopWatching
  }

  private watch() {
    this.stopWatching ??= this.locator.watch(
      place => {
        log.debug(`Nueva posición: ${place.latitude}, ${place.longitude}`)
        this.isTold = true
        this.learn(place)
      },
      noticedMetres,
      isOver => {
        this.doubt()
        if (isOver) this.stop()
      },
    )
  }

  /**
   * Marks the position as possibly old. Until now the phone would have reported a move, so its age counts from here.
   */
  private doubt() {
    if (this.isTold) this.foundAt = Date.now()
    this.isTold = false
  }

  private stop() {
    this.doubt()
    this.stopWatching?.()
    this.stopWatching = undefined
  }

  /** Stops watching while the app is in the background, where phones report no moves. */
  pause() {
    this.stop()
  }

  /**
   * Watches again when the app returns to the foreground. After a long pause, followers get the position even if it has
   * not changed.
   */
  resume() {
    if (!this.followers.size || this.isFollowing) return
    if (!this.present) for (const follower of this.followers) follower.told = undefined
    this.watch()
  }

  private learn(place: Place) {
    this.foundAt = Date.now()
    runInAction(() => (this.latest = place))
    for (const follower of this.followers) inform(follower, place)
    return place
  }

  /**
   * Returns the current position, or the last one if it is recent; `undefined` when there is none within the time
   * limit.
   */
  async find(withinMs = 2000): Promise<Place | undefined> {
    let timer: ReturnType<typeof setTimeout> | undefined
    // While a position is watched, browsers do not respond to `getCurrentPosition` until the user moves.
    const limitMs = this.isTold ? followedMs : withinMs
    const limit = new Promise<undefined>(pass => (timer = setTimeout(() => pass(undefined), limitMs)))
    try {
      const located = this.locator.locate().then(place => this.learn(place))
      return (await Promise.race([located, limit])) ?? this.present
    } catch (error) {
      log.debug('[PositionHolder] no position: ', error)
      return this.present
    } finally {
      clearTimeout(timer)
    }
  }

  /** Returns the last known position without waiting for a new one. The system may know a newer one than the app. */
  async recall(): Promise<Place | undefined> {
    if (this.present) return this.present
    const known = await this.locator.recall().catch(() => undefined)
    if (known && known.at > this.foundAt) runInAction(() => (this.latest = known.place))
    return this.latest
  }
}

function inform(follower: Follower, place: Place) {
  const {tell, told} = follower
  if (told && distanceMetres(told, place) < noticedMetres) return
  follower.told = place
  tell(place)
}
