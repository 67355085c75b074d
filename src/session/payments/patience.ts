/** Seconds after which the wait ends if the back end neither accepts the order nor says that it is in process. */
const maxIdleSeconds = 30
/** No step of a wait takes longer: if the clock says so, the phone has slept, or its clock was set forward. */
const maxStepMs = 15_000

/** Measures how long a user has waited without news of their payment, whatever happens to the phone's clock. */
export class Patience {
  private waited = 0
  private heardAt = 0
  private newsAt = 0

  /** Without any response for this many milliseconds, the wait ends. */
  constructor(private readonly maxSilenceMs = 20_000) {}

  /** Begins again when the order is sent: before that the user may have read a dialog. */
  begin() {
    this.waited = this.heardAt = this.newsAt = 0
  }

  pass(ms: number) {
    this.waited += Math.min(Math.max(0, ms), maxStepMs)
  }

  noteResponse() {
    this.heardAt = this.waited
  }

  noteNews() {
    this.newsAt = this.waited
  }

  get isSilenceOver() {
    return this.waited - this.heardAt >= this.maxSilenceMs
  }

  /** Milliseconds that are left for news. */
  left(maxSeconds = maxIdleSeconds) {
    return maxSeconds * 1000 - (this.waited - this.newsAt)
  }

  /** Whether this wait would not be over yet, even without any news. */
  get isNew() {
    return this.waited < maxIdleSeconds * 1000
  }
}
