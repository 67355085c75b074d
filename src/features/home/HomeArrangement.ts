import {compareStructural, makeAutoObservable, observableRef, reaction, runInAction} from 'mobx'
import {inboxState} from '../../session/inbox'
import {perUser} from '../../session/perUser'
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
  private touchedAt = Date.now()
  private timer: ReturnType<typeof setTimeout> | undefined
  private readonly stopFollowing: () => void

  constructor() {
    makeAutoObservable<this, 'touchedAt' | 'timer' | 'stopFollowing'>(
      this,
      {shown: observableRef, touchedAt: false, timer: false, stopFollowing: false},
      {autoBind: true},
    )
    this.stopFollowing = reaction(arrange, this.consider, {equals: compareStructural})
  }

  /** Takes over whatever is new. */
  settle() {
    clearTimeout(this.timer)
    this.timer = undefined
    const next = arrange()
    if (!compareStructural(next, this.shown)) this.shown = next
  }

  touch() {
    this.touchedAt = Date.now()
  }

  dispose() {
    clearTimeout(this.timer)
    this.stopFollowing()
  }

  private consider(next: Arrangement) {
    if (compareStructural(outline(next), outline(this.shown))) return this.settle()
    const left = this.touchedAt + restMs - Date.now()
    if (left <= 0) return this.settle()
    clearTimeout(this.timer)
    this.timer = setTimeout(() => runInAction(() => this.consider(arrange())), left)
  }
}

export const homeArrangement = perUser(() => new HomeArrangement())
