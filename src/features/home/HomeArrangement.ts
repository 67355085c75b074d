import {compareStructural, makeAutoObservable, observableRef, reaction} from 'mobx'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {inboxState} from '@/session/inbox/inbox'
import {selectHomeBanners} from './banners/homeBanners'
import {isPromotionForHome, orderHomePromotions} from './homePromotions'
import {homeCards, homeTiles} from './launchers/homeLaunchers'

const arrange = () => ({
  messages: inboxState.answer.estado,
  banners: selectHomeBanners(),
  cards: homeCards(),
  tiles: homeTiles(),
  promotions: orderHomePromotions().filter(isPromotionForHome),
})
type Arrangement = ReturnType<typeof arrange>

/** What can be tapped, in its order: where this stays the same, nothing on the page moves. */
const outline = ({messages, banners, cards, tiles, promotions}: Arrangement) => [
  messages.map(({idMensaje}) => idMensaje),
  banners.map(({id}) => id),
  cards,
  tiles,
  promotions.map(({codigoPromocion}) => codigoPromocion),
]

/** So long a finger has to rest before things may change their places. */
export const restMs = 3000

/**
 * Which blocks stand on home, and in which order. News from the back end changes what they say at once, but what they
 * are only while nobody looks, when the person asks for it, or when no finger is near: no button moves under one.
 */
export class HomeArrangement {
  shown = arrange()
  private isWatched = true
  private touchedAt = Date.now()
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor() {
    makeAutoObservable<this, 'isWatched' | 'touchedAt' | 'timer'>(
      this,
      {shown: observableRef, isWatched: false, touchedAt: false, timer: false},
      {autoBind: true},
    )
  }

  /** Begins to follow the news; the result ends that. */
  follow() {
    const stop = reaction(arrange, this.consider, {equals: compareStructural, fireImmediately: true})
    return () => {
      clearTimeout(this.timer)
      stop()
    }
  }

  /** Home lies open; the result tells that something has come to lie over it. */
  watch() {
    this.isWatched = true
    const stop = afterLifecycleChange.add(state => (state === 'resumed' ? this.comeBack() : undefined))
    return () => {
      stop()
      this.isWatched = false
      this.settle()
    }
  }

  touch() {
    this.touchedAt = Date.now()
  }

  /** Somebody looks at home again, and a finger may be on its way. */
  private comeBack() {
    this.settle()
    this.touch()
  }

  /** Takes over whatever is new. */
  settle() {
    clearTimeout(this.timer)
    const next = arrange()
    if (!compareStructural(next, this.shown)) this.shown = next
  }

  private consider(next: Arrangement) {
    const left = this.touchedAt + restMs - Date.now()
    if (!this.isWatched || left <= 0 || compareStructural(outline(next), outline(this.shown))) return this.settle()
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.consider(arrange()), left)
  }
}
