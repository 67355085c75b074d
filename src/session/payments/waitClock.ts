/** Timers may be late by this many milliseconds. If it is more, the phone has slept. */
const maxDelayMs = 5000

/**
 * Runs while the app waits, and stands still while the user reads a dialog. It never goes back, even if the phone's
 * clock is set back.
 */
export class WaitClock {
  /** Milliseconds that have passed, including those during which the phone has slept. */
  ms = 0
  /** When the phone last woke up: its connection then needs a moment to come back. */
  wokeAt = 0

  /** Waits for an event. Returns `undefined` if it takes longer than `maxMs`. */
  async until<Event>(event: Promise<Event>, maxMs = Infinity): Promise<Event | undefined> {
    const begunAt = Date.now()
    let timer: ReturnType<typeof setTimeout> | undefined
    const tooLate = new Promise<undefined>(resolve => {
      if (maxMs < Infinity) timer = setTimeout(() => resolve(undefined), maxMs)
    })
    try {
      return await Promise.race([event, tooLate])
    } finally {
      clearTimeout(timer)
      const passed = Math.max(0, Date.now() - begunAt)
      this.ms += passed
      if (passed > maxMs + maxDelayMs) this.wokeAt = this.ms
    }
  }

  /** Converts milliseconds since 1970. A time in the future was noted before the phone's clock was set back: now. */
  at(date: number): number {
    return this.ms - Math.max(0, Date.now() - date)
  }

  /** Converts a time of this clock to milliseconds since 1970. */
  dateOf(ms: number): number {
    return Date.now() - (this.ms - ms)
  }
}
