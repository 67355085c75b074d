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

/**
 * Returns the ids of everything that can be tapped. If they are the same in two arrangements, no block moves between
 * them.
 */
const outline = ({messages, banners, cards, tiles, promotions}: Arrangement) => [
  messages.map(({idMensaje}) => idMensaje),
  banners.map(({id}) => id),
  cards,
  tiles,
  promotions.map(({codigoPromocion}) => codigoPromocion),
]

/** Milliseconds without a touch before blocks may change their places. */
export const restMs = 3000

/**
 * Decides which blocks home shows, and in which order. New texts appear at once. Blocks only change while home is
 * covered, when the user refreshes the page, or some time after the last touch, so that no button moves under a finger.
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

  /** Updates the arrangement when the data changes. Returns a function that stops it. */
  follow() {
    const stop = reaction(arrange, this.consider, {equals: compareStructural, fireImmediately: true})
    return () => {
      clearTimeout(this.timer)
      stop()
    }
  }

  /** Called when home comes to the front. Returns a function to call when another page covers it. */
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

  /**
   * Applies all changes when the app returns to the foreground, and then none for a while, because the user may be
   * about to tap.
   */
  private comeBack() {
    this.settle()
    this.touch()
  }

  /** Applies all pending changes at once. */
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
