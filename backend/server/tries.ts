const hour = 60 * 60 * 1000

/** What was typed wrong, by whose secret it was: neither a new code nor a new session brings new tries. */
export class Tries {
  private wrong = new Map<string, {count: number; since: number}>()

  constructor(private now: () => number) {}

  /** Wrong ones within an hour. */
  count(whose: string): number {
    const known = this.wrong.get(whose)
    return known && this.now() < known.since + hour ? known.count : 0
  }

  /** Until the wrong ones are forgotten. */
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
