import {pause} from './pause'

/** Called between the pieces of long work. Returns a promise when it is time to pause. */
export type Rest = () => Promise<void> | undefined

/** Returns a `rest` function that lets the app handle touches whenever the work has taken `ms`: `await rest()`. */
export function restAfter(ms = 12): Rest {
  let began = Date.now()
  return () => {
    if (Date.now() - began < ms) return undefined
    return pause(0).then(() => void (began = Date.now()))
  }
}

/** For work in a worker, which does not block the screen. */
export const withoutPauses: Rest = () => undefined

/** Like `list.map(change)`, but pauses regularly, so that a long list does not block the screen. */
export async function inPieces<Item, Changed>(list: Item[], change: (item: Item) => Changed): Promise<Changed[]> {
  const rest = restAfter()
  const changed: Changed[] = []
  for (const item of list) {
    changed.push(change(item))
    // Pauses are rare, and awaiting `undefined` for each item would take longer than the work.
    const resting = changed.length % 64 ? undefined : rest()
    if (resting) await resting
  }
  return changed
}
