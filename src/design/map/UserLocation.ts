import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {position, santiago, type Place} from '@/platform/position'
import {distanceKm, distanceMetres} from '@/values/distance'
import type {ButtonLocation} from '@/values/enumerations'
import type {MapCamera} from './MapCamera'
import {isWithin} from './mapProps'

type Wishes = {
  /** Brings a place into sight, with what this map has around it. */
  show: (place: Place) => void
  /** Whether the map moves along with a person who has themselves in sight; always when left out. */
  goesAlong?: () => boolean
}

/**
 * What is known of where somebody is. Only who was found can be near or far; who was found a while ago is told ways from
 * there, until they are found again.
 */
type LocationStatus = 'notFoundYet' | 'notToBeFound' | 'notAllowed' | 'found' | 'foundEarlier'

/** Indoors a phone may need as long. */
const patienceMs = 12_000

/**
 * Where the person of a map is, and what they have looked for. How a phone is asked, what it may keep to itself and when
 * the map moves is the same for all maps; they keep their pins and lists.
 */
export class UserLocation {
  /** Where the person is, or was when somebody last knew; nothing as long as nobody has. */
  here: Place | undefined = position.latest
  /** Where they are now. */
  found: Place | undefined = position.present
  /** What the person has looked for. The map stays around it until they ask for their own place. */
  searched: Place | undefined = undefined
  /** Whether the app may know where they are; nothing before they have been asked. */
  isAllowed: boolean | undefined = undefined
  private hasGivenUp = false
  /** As long as the map has not told, they are where it looks. */
  private isInSight = true

  /** Where the map looked when the person was to be shown where they are: whoever has drawn it aside is not called back. */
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

  /** What the map is about; the middle of the capital where nobody knows better. */
  get centre(): Place {
    return this.searched ?? this.here ?? santiago
  }

  /** Where the map marks them. */
  get dot() {
    return this.isAllowed === false ? undefined : this.here
  }

  /** From the middle of the capital nobody is told a way. */
  get isKnown() {
    return !!(this.searched ?? this.here)
  }

  /** The way from where the person is, whatever they have looked for; nothing where nobody knows that. */
  kmTo(place: Place): number | undefined {
    return this.here && distanceKm(this.here, place)
  }

  /** Nobody has drawn the map away from what it is about. */
  get isLookedAt() {
    return this.looksAt(this.centre)
  }

  private looksAt(place: Place) {
    const {view, isMoving, aim} = this.camera
    if (!view) return true
    return isMoving ? distanceMetres(aim, place) < 1 : isWithin(view.bounds, place)
  }

  /** What the button that leads here says. */
  get state(): ButtonLocation {
    if (this.isAllowed === false) return 'permissionDenied'
    return this.isInSight && !this.searched ? 'current' : 'outside'
  }

  /** Shows the map around the person and follows them from then on. False when the app may not know where they are. */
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
    // Who is followed may have been shown already.
    else if (found && (found !== this.found || this.awaitedFrom)) this.moveTo(found)
    this.watch()
    return true
  }

  /** What the phone remembers, for a page that only tells ways: nobody is asked. */
  async recall() {
    const place = await position.recall()
    if (place && !this.found) runInAction(() => (this.here = place))
  }

  /** The map begins there; once they are found, it goes on to them. */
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
    return !!this.awaitedFrom && this.looksAt(this.awaitedFrom)
  }

  /** Without a question, and without taking the map anywhere: only who has allowed it before is followed. */
  async follow() {
    const {visit} = this
    const isAllowed = await position.isAllowed()
    if (visit !== this.visit) return
    runInAction(() => (this.isAllowed = isAllowed))
    if (isAllowed) this.watch()
  }

  /** Goes on until the map is left. */
  private watch() {
    if (this.stopFollowing && position.isFollowing) return
    this.stopFollowing?.()
    if (!this.found) this.waitForPlace()
    this.stopFollowing = position.follow(this.moveTo, this.found)
  }

  /** For who could not be found. */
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
   * The map shows who has asked for it, and goes along as long as the person looks at the own place, or at where it began
   * while nobody knew that.
   */
  private moveTo(place: Place) {
    const {isAwaited, here} = this
    const isWatched = !this.searched && this.looksAt(here ?? this.camera.start)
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

  /** Back to where the person is. */
  clearSearch() {
    this.searched = undefined
    this.wishes.show(this.centre)
  }

  /** For `onIdle` of the map: the phone's settings may have changed since the last time too, or the person be elsewhere. */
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

  /** The map goes; whoever opens it again begins with `locate`. */
  leave() {
    this.visit++
    this.found = undefined
    this.hasGivenUp = false
    clearTimeout(this.patience)
    this.stopFollowing?.()
    this.stopFollowing = undefined
  }
}
