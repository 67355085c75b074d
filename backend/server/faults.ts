export interface Fault {
  /** A path such as "ingreso/token", an operation's name, or "*" for any call. */
  operation: string
  /**
   * timeout: not carried out, the app reads a time-out. offline: not carried out, no answer.
   * lose: carried out, no answer. refuse: not carried out, a refusal. status: not carried out, this HTTP status.
   */
  kind: 'timeout' | 'refuse' | 'lose' | 'status' | 'offline'
  status: number
  /** The refusal, where the usual one doesn't do. */
  answer?: object
  times: number
}

/** Troubles that the next calls will have. */
export class Faults {
  private waiting: Fault[] = []

  clear() {
    this.waiting = []
  }

  add(fault: Fault) {
    this.waiting.push(fault)
  }

  take(names: string[]): Fault | undefined {
    const fault = this.waiting.find(({operation}) => names.includes(operation))
    if (fault && --fault.times <= 0) this.waiting.splice(this.waiting.indexOf(fault), 1)
    return fault
  }
}
