import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {position, santiago, type Place} from '../../platform/position'
import type {ButtonLocation} from '../../values/enumerations'
import type {MapCamera} from './MapCamera'
import {isWithin} from './mapProps'

type Wishes = {
  /** Brings a place into sight, with what this map has around it. */
  show: (place: Place) => void
  /** Whether the map moves along with a person who has themselves in sight; always when left out. */
  goesAlong?: () => boolean
}

/**
 * Where the person of a map is, and what they have looked for. How a phone is asked, what it may keep to itself and when
 * the map moves is the same for all maps; they keep their pins and lists.
 */
export class OwnPlace {
  /** Where the person is, or was when somebody last knew; nothing as long as nobody has. */
  here: Place | undefined = position.latest
  /** Where the phone has found them since the map was opened. */
  found: Place | undefined = undefined
  /** What the person has looked for. The map stays around it until they ask for their own place. */
  searched: Place | undefined = undefined
  /** Whether the app may know where they are; nothing before they have been asked. */
  isAllowed: boolean | undefined = undefined
  private isInSight = false

  private asked = 0
  private visit = 0
  private stopFollowing: (() => void) | undefined = undefined

  constructor(
    private camera: MapCamera,
    private wishes: Wishes,
  ) {
    makeAutoObservable<this, 'camera' | 'wishes' | 'asked' | 'visit' | 'stopFollowing'>(
      this,
      {
        here: observableRef,
        found: observableRef,
        searched: observableRef,
        isLookedAt: false,
        camera: false,
        wishes: false,
        asked: false,
        visit: false,
        stopFollowing: false,
      },
      {autoBind: true},
    )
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

  /** Nobody has drawn the map away from what it is about. */
  get isLookedAt() {
    const {view, isMoving} = this.camera
    return !view || isMoving || isWithin(view.bounds, this.centre)
  }

  /** What the button that leads here says. */
  get state(): ButtonLocation {
    if (this.isAllowed === false) return 'permissionDenied'
    return this.isInSight && !this.searched ? 'current' : 'outside'
  }

  /** Shows the map around the person and follows them from then on. False when the app may not know where they are. */
  async locate(withinMs = 2000): Promise<boolean> {
    const {visit} = this
    const mine = ++this.asked
    const isAllowed = await position.isAllowed({asks: true})
    if (visit !== this.visit) return isAllowed
    runInAction(() => (this.isAllowed = isAllowed))
    if (!isAllowed) return false
    const found = this.found ?? (await position.find(withinMs))
    const place = found ?? (await position.recall())
    if (visit !== this.visit) return true
    runInAction(() => {
      this.found = found ?? this.found
      if (place) this.settle(place, mine === this.asked)
    })
    this.watch(found)
    return true
  }

  /** What the phone remembers, for a page that only tells ways: nobody is asked. */
  async recall() {
    const place = await position.recall()
    if (place && !this.found) runInAction(() => (this.here = place))
  }

  private settle(place: Place, isWanted: boolean) {
    this.here = place
    this.look()
    // Meanwhile the person may have looked for a place.
    if (!isWanted) return
    this.searched = undefined
    this.wishes.show(place)
  }

  /** Without a question, and without taking the map anywhere: only who has allowed it before is followed. */
  async follow() {
    const {visit} = this
    const isAllowed = await position.isAllowed()
    if (visit !== this.visit) return
    runInAction(() => (this.isAllowed = isAllowed))
    if (isAllowed) this.watch(this.here)
  }

  /** Goes on until the map is left. */
  private watch(known?: Place) {
    if (this.stopFollowing) return
    let isFirst = !known
    const tell = (place: Place) => {
      this.moveTo(place, isFirst)
      isFirst = false
    }
    this.stopFollowing = position.follow(tell, this.found)
  }

  /** The map goes along as long as the person looks at the own place, or at where it began while nobody knew that. */
  private moveTo(place: Place, isFirst: boolean) {
    const {view, start} = this.camera
    const isWatched = !this.searched && (!view || isWithin(view.bounds, this.here ?? start))
    this.here = place
    this.found = place
    this.look()
    if (!isWatched) return
    if (isFirst) this.wishes.show(place)
    else if (this.wishes.goesAlong?.() ?? true) this.camera.centre(place)
  }

  search(place: Place) {
    this.asked++
    this.searched = place
    this.wishes.show(place)
  }

  /** Back to where the person is. */
  clearSearch() {
    this.searched = undefined
    this.wishes.show(this.centre)
  }

  /** For `onIdle` of the map: the phone's settings may have changed since the last time too. */
  async rest() {
    this.look()
    if (this.isAllowed !== undefined) await this.follow()
  }

  private look() {
    const {view} = this.camera
    this.isInSight = !!view && !!this.here && isWithin(view.bounds, this.here)
  }

  /** The map goes; whoever opens it again begins with `locate`. */
  leave() {
    this.visit++
    this.found = undefined
    this.stopFollowing?.()
    this.stopFollowing = undefined
  }
}
