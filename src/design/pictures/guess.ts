import type {Entry} from './draw'

/** What words in a file's name stand for, the most telling first. */
export const meanings: readonly (readonly [word: RegExp, entry: Entry])[] = [
  [/close|cross/, 'x'],
  [/back|left/, 'arrow-left'],
  [/card|tarjeta/, 'credit-card'],
  [/car|auto/, 'car'],
]

/** A sensible drawing for a picture that nobody has listed. */
export function guess(key: string): Entry {
  return meanings.find(([word]) => word.test(key))?.[1] ?? 'image silver'
}
