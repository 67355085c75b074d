import {makeAutoObservable, runInAction} from 'mobx'
import {OrvelToastController} from '@/design/toast'
import type {Answer} from '@/network/operation'
import {rememberPerson} from '@/session/perUser'
import {fetchUserRecord} from '@/session/userRecord'
import {pause, spread} from '@/values/pause'
import {claimRoulettePrize, type Roulette} from './rouletteApi'

const wheelPauseMs = 2000
const pauseBetweenTries = 10_000

/** One turn of the wheel. The prize is claimed while the wheel turns, and shown once both have ended. */
export class RouletteGame {
  state: 'ready' | 'spinning' | 'stopped' | 'told' = 'ready'
  private claim: 'open' | Answer<true>['kind'] = 'open'

  constructor(readonly roulette: Roulette) {
    makeAutoObservable(this, {roulette: false}, {autoBind: true})
  }

  get winner() {
    return this.roulette.slots[this.roulette.winner]!
  }

  get isPrize() {
    return this.winner.tipo !== 'keepParticipating'
  }

  get hasFailed() {
    return this.claim === 'refused' || this.claim === 'lost'
  }

  /** There was no response: the prize may be in the user's account already. */
  get isPrizeUnknown() {
    return this.claim === 'lost'
  }

  /** The result can be shown: a prize only once it has been claimed. */
  get isOver() {
    return this.state === 'told' && (!this.isPrize || this.claim === 'answer')
  }

  /** The wheel has stopped, and the claim still has no response. */
  get isPrizeLate() {
    return this.state === 'told' && this.isPrize && this.claim === 'open'
  }

  spin() {
    if (this.state !== 'ready') return
    this.state = 'spinning'
    if (this.isPrize) void this.claimPrize()
  }

  async claimPrize() {
    const isRetry = this.hasFailed
    const {kind} = await claimRoulettePrize(this.roulette.eventId)
    const isClaimed = kind === 'answer'
    if (isClaimed) void fetchUserRecord()
    runInAction(() => {
      this.claim = kind
      // After a retry the wheel does not turn again, because the failure page has replaced it.
      if (isClaimed && isRetry) this.state = 'told'
    })
  }

  /** Claims the prize in the background after the user has left while offline. */
  async claimLater() {
    if (!this.isPrizeUnknown) return
    const isSamePerson = rememberPerson()
    while (this.isPrizeUnknown) {
      await pause(spread(pauseBetweenTries))
      if (!isSamePerson()) return
      await this.claimPrize()
    }
    if (this.claim === 'answer') OrvelToastController.tell('Tu premio de la ruleta ya está en tu cuenta')
  }

  async afterSpin() {
    this.state = 'stopped'
    await pause(wheelPauseMs)
    runInAction(() => (this.state = 'told'))
  }
}
