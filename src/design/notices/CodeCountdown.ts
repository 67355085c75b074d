import {makeAutoObservable} from 'mobx'
import {minutesAndSeconds} from '@/values/dates'

/** How long a code sent to the person stays valid: one countdown for the whole app. */
class Countdown {
  /** Nothing until the first second has gone. */
  remainingSeconds: number | undefined = undefined
  timeText = ''
  private timer: ReturnType<typeof setInterval> | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** What was shown stays until the first second has gone. */
  start(seconds: number) {
    clearInterval(this.timer)
    // Who looks for the code in another app comes back later than the phone has ticked.
    const end = Date.now() + seconds * 1000
    this.timer = setInterval(() => this.tick(Math.max(0, Math.round((end - Date.now()) / 1000))), 1000)
  }

  stop() {
    clearInterval(this.timer)
    this.remainingSeconds = undefined
  }

  private tick(seconds: number) {
    this.remainingSeconds = seconds
    this.timeText = minutesAndSeconds(seconds)
    if (seconds <= 0) clearInterval(this.timer)
  }
}

export const CodeCountdown = new Countdown()

/** Starts it anew, whatever it was counting. */
export const startCodeCountdown = (seconds = 180) => CodeCountdown.start(seconds)
