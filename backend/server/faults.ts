export interface Fault {
  /** A path such as "ingreso/token", an operation's name, or "*" for any call. */
  operation: string
  /**
   * timeout: not carried out, the app reads a time-out. offline: not carried out, no answer.
   * lose: carried out, no answer. refuse: not carried out, a refusal. status: not carried out, this HTTP status.
   * hide: the same for the first call that changes the books, once somebody has asked for changes.
   * late: no answer, and carried out after so many seconds.
   * cut: carried out, and from then on the line is dead. swallow: the same, but it goes on taking calls.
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
