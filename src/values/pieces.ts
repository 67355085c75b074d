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
