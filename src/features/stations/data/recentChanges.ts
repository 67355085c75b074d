import {nextSequenceNumber} from '@/session/sequenceNumber'

/** Changes that were made after a request was sent. Its response is older, and must not undo them. */
class RecentChanges<Value> {
  private known = new Map<number, {value: Value; at: number}>()

  /** `at` is the sequence number of the request that has returned the value. Without it, the value changes now. */
  learn(code: number, value: Value, at = nextSequenceNumber()) {
    this.known.set(code, {value, at})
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

class RecentFavourites extends RecentChanges<boolean> {
  private leftAt = 0

  /** Also makes `areMeant` reject responses to requests that were sent before the sign-out. */
  override forget() {
    super.forget()
    this.leftAt = nextSequenceNumber()
  }

  areMeant(asked: number) {
    return asked > this.leftAt
  }

  /** Applies the changes since `asked` to a list of favourites. */
  correct(codes: number[], asked: number): number[] {
    const corrected = new Set(codes)
    for (const [code, isFavourite] of this.since(asked)) {
      if (isFavourite) corrected.add(code)
      else corrected.delete(code)
    }
    return [...corrected]
  }
}

export const changedFavourites = new RecentFavourites()
/** Connectors whose state was loaded, for the map or for a station's page. */
export const changedConnectors = new RecentChanges<true>()
