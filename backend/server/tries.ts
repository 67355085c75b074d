const hour = 60 * 60 * 1000

/** Wrong attempts by the secret's owner: neither a new code nor a new session resets them. */
export class Tries {
  private wrong = new Map<string, {count: number; since: number}>()

  constructor(private now: () => number) {}

  /** Returns the number of wrong attempts within the last hour. */
  count(whose: string): number {
    const known = this.wrong.get(whose)
    return known && this.now() < known.since + hour ? known.count : 0
  }

  /** Returns the time until the wrong attempts expire. */
  minutesLeft(whose: string): number {
    const {since} = this.wrong.get(whose) ?? {since: 0}
    return Math.max(1, Math.ceil((since + hour - this.now()) / 60_000))
  }

  note(whose: string) {
    const count = this.count(whose)
    const since = count ? this.wrong.get(whose)!.since : this.now()
    this.wrong.set(whose, {count: count + 1, since})
  }

  forget = (whose: string) => this.wrong.delete(whose)
}
