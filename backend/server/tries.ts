/**
 * Counts wrong attempts to type a code or password. They are counted for the account, phone or address that it protects,
 * so neither a new code nor a new session resets them.
 */
export class Tries {
  private wrong = new Map<string, {count: number; endsAt: number}>()

  constructor(private now: () => number) {}

  /** Returns the number of wrong attempts that have not expired. */
  count(whose: string): number {
    const known = this.wrong.get(whose)
    return known && this.now() < known.endsAt ? known.count : 0
  }

  /** Returns the time until the wrong attempts expire. */
  minutesLeft(whose: string): number {
    const {endsAt} = this.wrong.get(whose) ?? {endsAt: 0}
    return Math.max(1, Math.ceil((endsAt - this.now()) / 60_000))
  }

  /** Counts a wrong attempt. All attempts expire together, `minutes` after the first one. */
  note(whose: string, minutes = 60) {
    const count = this.count(whose)
    const endsAt = count ? this.wrong.get(whose)!.endsAt : this.now() + minutes * 60_000
    this.wrong.set(whose, {count: count + 1, endsAt})
  }

  forget = (whose: string) => this.wrong.delete(whose)
}
