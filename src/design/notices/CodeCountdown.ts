import {makeAutoObservable} from 'mobx'
import {minutesAndSeconds} from '@/values/dates'

/** How long a code sent to the person stays valid: one countdown for the whole app. */
class Countdown {
  /** Nothing until the first second has gone. */
  remainingSeconds: number | undefined = undefined
  timeText = ''
  private timer: ReturnType<typeof setInterval> | undefined = undefined
  private end: number | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** What was shown stays until the first second has gone. The result counts on as before: the new code did not come. */
  start(seconds: number) {
    return this.countTo(Date.now() + seconds * 1000)
  }

  /** The same, as long as nobody knows of a new code. */
  stop() {
    this.remainingSeconds = undefined
    return this.countTo(undefined)
  }

  private countTo(end: number | undefined) {
    const former = this.end
    clearInterval(this.timer)
    this.end = end
    // Who looks for the code in another app comes back later than the phone has ticked.
    if (end) this.timer = setInterval(() => this.tick(Math.max(0, Math.round((end - Date.now()) / 1000))), 1000)
    return () => {
      // Somebody may count for another code by now.
      if (this.end === end) this.countTo(former)
    }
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
