import {pause} from './pause'

/** Called between the pieces of long work. */
export type Rest = () => Promise<void> | undefined

/** Lets the person's taps through whenever the work has taken this long: `await rest()`. */
export function restAfter(ms = 12): Rest {
  let began = Date.now()
  return () => {
    if (Date.now() - began < ms) return undefined
    return pause(0).then(() => void (began = Date.now()))
  }
}

/** For work on a thread of its own, which holds up nobody. */
export const noRest: Rest = () => undefined

/** Like `list.map(change)`, for lists that may be long. */
export async function inPieces<Item, Changed>(list: Item[], change: (item: Item) => Changed): Promise<Changed[]> {
  const rest = restAfter()
  const changed: Changed[] = []
  for (const item of list) {
    changed.push(change(item))
    // Most need no rest, and to wait for nothing would take longer than the work.
    const resting = changed.length % 64 ? undefined : rest()
    if (resting) await resting
  }
  return changed
}
