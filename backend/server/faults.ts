export interface Fault {
  /** A path such as "ingreso/token", an operation's name, or "*" for any call. */
  operation: string
  /**
   * - timeout: not carried out, HTTP 408
   * - offline: not carried out, no response
   * - refuse: not carried out, a refusal
   * - status: not carried out, this HTTP status
   * - lose: carried out, no response
   * - hide: like lose, for the first request that changes stored data while changes are recorded
   * - late: no response, and carried out after so many seconds
   * - cut: carried out, and from then on every connection closes
   * - swallow: carried out, and from then on no request gets a response
   */
  kind: 'timeout' | 'refuse' | 'lose' | 'hide' | 'status' | 'offline' | 'late' | 'cut' | 'swallow'
  status: number
  seconds: number
  /** The response of `refuse`, instead of the default refusal. */
  answer?: object
  times: number
}

/** Faults that the next requests will meet. */
export class Faults {
  private waiting: Fault[] = []
  private swallowed: (() => void)[] = []

  clear() {
    this.waiting = []
    for (const release of this.swallowed.splice(0)) release()
  }

  /** Resolves when the faults are cleared. */
  mended = () => new Promise<void>(resolve => void this.swallowed.push(resolve))

  add(fault: Fault) {
    this.waiting.push(fault)
  }

  take(names: string[]): Fault | undefined {
    const fault = this.waiting.find(({operation}) => names.includes(operation))
    if (fault && --fault.times <= 0) this.waiting.splice(this.waiting.indexOf(fault), 1)
    return fault
  }
}
