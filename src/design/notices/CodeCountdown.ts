import {makeAutoObservable} from 'mobx'
import {minutesAndSeconds} from '@/values/dates'

/** Countdown until a code that was sent to the user expires. The app has only one. */
class Countdown {
  /** `undefined` until the first second has passed. */
  remainingSeconds: number | undefined = undefined
  timeText = ''
  private timer: ReturnType<typeof setInterval> | undefined = undefined
  private end: number | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** Starts the countdown. Returns a function that restores the previous one, for a new code that could not be sent. */
  start(seconds: number) {
    return this.countTo(Date.now() + seconds * 1000)
  }

  /** Stops the countdown while a new code is being requested. Returns a function that restores it. */
  stop() {
    this.remainingSeconds = undefined
    return this.countTo(undefined)
  }

  private countTo(end: number | undefined) {
    const former = this.end
    clearInterval(this.timer)
    this.end = end
    // Uses the clock, because timers pause while the user looks for the code in another app.
    if (end) this.timer = setInterval(() => this.tick(Math.max(0, Math.round((end - Date.now()) / 1000))), 1000)
    return () => {
      // A later code may have its own countdown by now.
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

/** Starts the countdown, replacing any other one. */
export const startCodeCountdown = (seconds = 180) => CodeCountdown.start(seconds)
