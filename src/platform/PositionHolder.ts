import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {distanceKm, distanceMetres} from '@/values/distance'
import {log} from './log'

export type Place = {latitude: number; longitude: number}

/** The middle of the capital: where maps look as long as nobody knows where the person is. */
export const santiago: Place = {latitude: -33.437799, longitude: -70.650429}

/** Shorter moves change no distance that anybody would notice. */
const noticedMetres = 100
/** Whoever was found so short a time ago is still there. */
const presentMs = 2 * 60_000
/** As long as somebody who is followed waits for a more exact place. */
const followedMs = 500

/** A phone that was told no for good does not ask again: only its settings can change that. */
export type LocationPermission = 'granted' | 'denied' | 'permanentlyDenied'

type Locator = {
  permission: () => Promise<LocationPermission>
  /** Asks the person. */
  request: () => Promise<LocationPermission>
  /** Whether the phone looks for its place at all, whoever may know it. Where only a search can tell, one is made if wanted. */
  isOn: (searches: boolean) => Promise<boolean>
  /** Where the phone is now; may take for ever. */
  locate: () => Promise<Place>
  /** Where it was when somebody last asked, and when that was. */
  recall: () => Promise<{place: Place; at: number} | undefined>
  /** Tells each new place, about every so many metres, until the result is called, and when it does not know it any more. */
  watch: (tell: (place: Place) => void, metres: number, fail: (isOver: boolean) => void) => () => void
}

type Follower = {tell: (place: Place) => void; told?: Place}

/** Where the person is, and the steps until the app may know it. What one page finds out counts for all. */
export class PositionHolder {
  /** Where they are, or were when somebody last knew; nothing before. */
  latest: Place | undefined = undefined
  private foundAt = -Infinity
  private followers = new Set<Follower>()
  private stopWatching: (() => void) | undefined = undefined
  /** The phone has told where they are, and tells when they move on. */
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

  /** Where they are now; nothing when that is not known, or is not sure any more. */
  get present(): Place | undefined {
    return this.isTold || Date.now() - this.foundAt < presentMs ? this.latest : undefined
  }

  /** The way from where they are, or were when somebody last knew: who draws it hears when they are found elsewhere. */
  kmTo(place: Place): number | undefined {
    return this.latest && distanceKm(this.latest, place)
  }

  /** Without a question to the person. */
  permission() {
    return this.locator.permission()
  }

  request() {
    return this.locator.request()
  }

  isOn() {
    return this.locator.isOn(true)
  }

  /** Whether the phone's place may be used; asks the person once where that is still open. */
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
   * Tells where the person is, and again whenever they have moved on by 100 metres or more, until the result is called.
   * Whoever knows it already says where: that is no news to them.
   */
  follow(tell: (place: Place) => void, told?: Place): () => void {
    const follower = {tell, told}
    this.followers.add(follower)
    // A phone that is followed already tells nothing before the next move.
    if (this.isTold) inform(follower, this.latest!)
    else this.watch()
    return () => {
      this.followers.delete(follower)
      if (!this.followers.size) this.stop()
    }
  }

  /** False when the phone has stopped telling, and whoever follows has to begin anew. */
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

  /** Until now the phone would have told of a move. */
  private doubt() {
    if (this.isTold) this.foundAt = Date.now()
    this.isTold = false
  }

  private stop() {
    this.doubt()
    this.stopWatching?.()
    this.stopWatching = undefined
  }

  /** For an app that is covered: no phone tells it of a move. */
  pause() {
    this.stop()
  }

  /** The app is in sight again, maybe in another town. */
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

  /** Where the person is now, or was a moment ago; nothing when nobody knows in time. */
  async find(withinMs = 2000): Promise<Place | undefined> {
    let timer: ReturnType<typeof setTimeout> | undefined
    // Browsers leave the question open while somebody whom they follow stays where they are.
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

  /** The latest position that anybody knows, without waiting for a new one: the phone may know more than the app. */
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
