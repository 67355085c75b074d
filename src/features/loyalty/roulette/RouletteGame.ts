import {makeAutoObservable, runInAction} from 'mobx'
import {pause} from '../../../values/pause'
import {claimRoulettePrize, type Roulette} from './rouletteApi'

const lookAtWheel = 2000

/** One turn of the wheel: its prize is claimed while it turns, and told when both have ended. */
export class RouletteGame {
  state: 'ready' | 'spinning' | 'stopped' | 'told' = 'ready'
  private claim: 'open' | 'claimed' | 'failed' = 'open'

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
    return this.claim === 'failed'
  }

  /** Nobody hears of a prize that is not theirs yet. */
  get isOver() {
    return this.state === 'told' && (!this.isPrize || this.claim === 'claimed')
  }

  /** The wheel has long stopped, and nobody has answered yet. */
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
    const isClaimed = await claimRoulettePrize(this.roulette.eventId)
    runInAction(() => {
      this.claim = isClaimed ? 'claimed' : 'failed'
      // The failure has taken the place of the wheel, which does not turn again.
      if (isClaimed && isRetry) this.state = 'told'
    })
  }

  async afterSpin() {
    this.state = 'stopped'
    await pause(lookAtWheel)
    runInAction(() => (this.state = 'told'))
  }
}
