import {nextSequenceNumber} from '@/session/moments'

/** What this phone has learnt while an older question was under way, whose answer must not take it back. */
class RecentChanges<Value> {
  private known = new Map<number, {value: Value; at: number}>()

  learn(code: number, value: Value) {
    this.known.set(code, {value, at: nextSequenceNumber()})
  }

  since(asked: number): [code: number, value: Value][] {
    return [...this.known].filter(([, {at}]) => at > asked).map(([code, {value}]) => [code, value])
  }

  has(code: number, asked: number) {
    return (this.known.get(code)?.at ?? 0) > asked
  }

  forget() {
    this.known.clear()
  }
}

class LearntFavourites extends RecentChanges<boolean> {
  private leftAt = 0

  /** Whoever signs out takes also those along that are still on their way. */
  override forget() {
    super.forget()
    this.leftAt = nextSequenceNumber()
  }

  areMeant(asked: number) {
    return asked > this.leftAt
  }

  /** A list of favourites as it is by now. */
  correct(codes: number[], asked: number): number[] {
    const corrected = new Set(codes)
    for (const [code, isFavourite] of this.since(asked)) {
      if (isFavourite) corrected.add(code)
      else corrected.delete(code)
    }
    return [...corrected]
  }
}

export const learntFavourites = new LearntFavourites()
/** Connectors of which a station's own page has told. */
export const learntConnectors = new RecentChanges<true>()
