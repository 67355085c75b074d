import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {position, santiago, type Place} from '@/platform/position'
import {distanceKm} from '@/values/distance'
import type {ButtonLocation} from '@/values/enumerations'
import type {MapCamera} from './MapCamera'
import {isWithin} from './mapProps'

type Wishes = {
  /** Moves the map to a place, with the content around it. */
  show: (place: Place) => void
  /** Whether the map follows a user whose position is visible. By default it does. */
  goesAlong?: () => boolean
}

/**
 * With 'foundEarlier', distances start at the last known position until a new one is found. Only 'found' allows
 * statements about what is near.
 */
type LocationStatus = 'notFoundYet' | 'notToBeFound' | 'notAllowed' | 'found' | 'foundEarlier'

/** Time limit for the search. Indoors a phone may need this long. */
const patienceMs = 12_000

/**
 * The user's position on a map, and the place that they have searched for. Handles permission, missing positions and
 * moves of the map for all maps; markers and lists remain with each map.
 */
export class UserLocation {
  /** The current or last known position. */
  here: Place | undefined = position.latest
  /** The current position. */
  found: Place | undefined = position.present
  /** The place that the user has searched for. The map stays there until they ask for their own position. */
  searched: Place | undefined = undefined
  /** Whether the app may use the position. `undefined` until that is known. */
  isAllowed: boolean | undefined = undefined
  private hasGivenUp = false
  /** Whether the user's position is visible on the map. `true` until the map reports its first view. */
  private isInSight = true

  /**
   * Centre of the map when the user asked for their position. If they have moved the map since, it stays there.
   */
  private awaitedFrom: Place | undefined = undefined
  private visit = 0
  private patience: ReturnType<typeof setTimeout> | undefined = undefined
  private stopFollowing: (() => void) | undefined = undefined

  constructor(
    private camera: MapCamera,
    private wishes: Wishes,
  ) {
    makeAutoObservable<this, 'camera' | 'wishes' | 'awaitedFrom' | 'visit' | 'patience' | 'stopFollowing'>(
      this,
      {
        here: observableRef,
        found: observableRef,
        searched: observableRef,
        isLookedAt: false,
        camera: false,
        wishes: false,
        awaitedFrom: false,
        visit: false,
        patience: false,
        stopFollowing: false,
      },
      {autoBind: true},
    )
  }

  get locationStatus(): LocationStatus {
    if (this.isAllowed === false) return 'notAllowed'
    if (this.found) return 'found'
    if (!this.hasGivenUp) return 'notFoundYet'
    return this.here ? 'foundEarlier' : 'notToBeFound'
  }

  /** The place that the content of the map relates to: without a known position, the centre of the capital. */
  get centre(): Place {
    return this.searched ?? this.here ?? santiago
  }

  /** The position to mark on the map. */
  get dot() {
    return this.isAllowed === false ? undefined : this.here
  }

  /** False if `centre` is only the default, from which no distances are shown. */
  get isKnown() {
    return !!(this.searched ?? this.here)
  }

  /** Returns the distance from the user's position, even after a search, or `undefined` if the position is unknown. */
  kmTo(place: Place): number | undefined {
    return this.here && distanceKm(this.here, place)
  }

  /** Whether `centre` is visible, so the user has not moved the map away from it. */
  get isLookedAt() {
    return this.camera.shows(this.centre)
  }

  /** State of the button that moves the map to the user's position. */
  get state(): ButtonLocation {
    if (this.isAllowed === false) return 'permissionDenied'
    return this.isInSight && !this.searched ? 'current' : 'outside'
  }

  /** Shows the user's position and follows it from then on. Returns `false` without the permission. */
  async locate(withinMs = 2000): Promise<boolean> {
    const {visit} = this
    this.awaitedFrom = this.camera.aim
    const isAllowed = await position.isAllowed({asks: true})
    if (visit !== this.visit) return isAllowed
    runInAction(() => (this.isAllowed = isAllowed))
    if (!isAllowed) return false
    const found = position.present ?? (await position.find(withinMs))
    const remembered = found ?? (await position.recall())
    if (visit !== this.visit) return true
    if (!found && remembered) this.remember(remembered)
    // The map may already show a position that it follows.
    else if (found && (found !== this.found || this.awaitedFrom)) this.moveTo(found)
    this.watch()
    return true
  }

  /** Reads the last known position without a prompt, for pages that only show distances. */
  async recall() {
    const place = await position.recall()
    if (place && !this.found) runInAction(() => (this.here = place))
  }

  /** Shows the last known position until the current one is found. */
  private remember(place: Place) {
    const {view, isMoving} = this.camera
    const isSeen = !!view && !isMoving && isWithin(view.bounds, place)
    this.here = place
    if (this.isAwaited && !isSeen) {
      this.searched = undefined
      this.wishes.show(place)
      this.awaitedFrom = place
    }
    this.look()
  }

  private get isAwaited() {
    return !!this.awaitedFrom && this.camera.shows(this.awaitedFrom)
  }

  /** Follows the user without a prompt and without moving the map, if the permission has been granted. */
  async follow() {
    const {visit} = this
    const isAllowed = await position.isAllowed()
    if (visit !== this.visit) return
    runInAction(() => (this.isAllowed = isAllowed))
    if (isAllowed) this.watch()
  }

  /** Follows the position until the map is closed. */
  private watch() {
    if (this.stopFollowing && position.isFollowing) return
    this.stopFollowing?.()
    if (!this.found) this.waitForPlace()
    this.stopFollowing = position.follow(this.moveTo, this.found)
  }

  /** Searches for the position again after a failure. */
  async lookAgain() {
    this.waitForPlace()
    await position.find(patienceMs)
  }

  private waitForPlace() {
    this.hasGivenUp = false
    clearTimeout(this.patience)
    this.patience = setTimeout(this.giveUp, patienceMs)
  }

  private giveUp() {
    this.hasGivenUp = !this.found
    this.look()
  }

  /**
   * Updates the position. The map moves there if the user has asked for it. It also follows while the previous position
   * is visible or, if there was none, the initial centre of the map.
   */
  private moveTo(place: Place) {
    const {isAwaited, here} = this
    const isWatched = !this.searched && this.camera.shows(here ?? this.camera.start)
    this.awaitedFrom = undefined
    this.here = place
    this.found = place
    if (isAwaited) this.searched = undefined
    if (isAwaited || (isWatched && !here)) this.wishes.show(place)
    else if (isWatched && (this.wishes.goesAlong?.() ?? true)) this.camera.centre(place)
    this.look()
  }

  search(place: Place) {
    this.awaitedFrom = undefined
    this.searched = place
    this.wishes.show(place)
  }

  /** Returns to the user's position. */
  clearSearch() {
    this.searched = undefined
    this.wishes.show(this.centre)
  }

  /** Call it in `onIdle` of the map. The permission or the position may have changed since the last move. */
  async rest() {
    this.look()
    if (this.found && !position.present) {
      this.found = undefined
      this.waitForPlace()
    }
    if (this.isAllowed !== undefined) await this.follow()
  }

  private look() {
    const {view, isMoving} = this.camera
    if (!view || isMoving || (!this.here && !this.hasGivenUp)) return
    this.isInSight = !!this.here && isWithin(view.bounds, this.here)
  }

  /** Stops following the user. Call it when the map closes. `locate` follows them again. */
  leave() {
    this.visit++
    this.found = undefined
    this.hasGivenUp = false
    clearTimeout(this.patience)
    this.stopFollowing?.()
    this.stopFollowing = undefined
  }
}
