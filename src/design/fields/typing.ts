import {withLatinDigits} from '@/values/digits'

/** The text of a field after a change, split at the cursor. */
export type Typed = {before: string; behind: string}

export type TypingRules = {
  /** Matches one allowed character, like `/[+0-9]/`. All others are dropped. */
  allowed?: RegExp
  /** Maximum length. A full field rejects further characters at any cursor position. */
  maxLength?: number
  /** Formats the whole text; `behind` is the part after the cursor. Returns `undefined` to reject the change. */
  keep?: (text: string, behind: string) => string | undefined
  /**
   * Finds the value in the text before the cursor when some of it was pasted. The other rules apply afterwards.
   * Returns `undefined` to reject the change.
   */
  readPasted?: (text: string) => string | undefined
}

/** Returns whether more than one character before the cursor is new. */
export function isPasted(before: string, old: string): boolean {
  let start = 0
  while (start < before.length && before[start] === old[start]) start++
  return before.length - start > 1
}

/** Removes characters that are not allowed. */
export const allowedOf = ({before, behind}: Typed, {allowed}: TypingRules): Typed => ({
  before: filter(before, allowed),
  behind: filter(behind, allowed),
})

function filter(text: string, allowed?: RegExp) {
  if (!allowed) return text
  const isAllowed = (character: string) => {
    allowed.lastIndex = 0
    return allowed.test(character)
  }
  return Array.from(text, character => [character, withLatinDigits(character)].find(isAllowed)).join('')
}

/** Returns the new text of the field, or `undefined` if the change is rejected. */
export function keptOf(
  typed: Typed,
  old: string,
  {allowed, keep, maxLength = Infinity}: TypingRules,
): string | undefined {
  const whole = typed.before + typed.behind
  const text = keep ? keep(whole, typed.behind) : whole
  // A text that was too long from the start can still be shortened.
  const excess = (text?.length ?? 0) - Math.max(maxLength, filter(old, allowed).length)
  if (!text || excess <= 0) return text
  const cursor = Math.max(excess, cursorIn(text, typed))
  // Removes half of a surrogate pair, for example of an emoji.
  return text.slice(0, cursor - excess).replace(/[\uD800-\uDBFF]$/, '') + text.slice(cursor)
}

/** Separators that are inserted automatically into amounts and RUTs. */
const isSign = (character = '') => character === '.' || character === '-'

/** Returns the cursor position in a reformatted text: after the same characters as before. */
export function cursorIn(text: string, {before, behind}: Typed): number {
  let left = behind.replace(/[.-]/g, '').length
  let cursor = text.length
  while (left > 0 && cursor > 0) if (!isSign(text[--cursor])) left--
  while (isSign(text[cursor - 1]) && !before.endsWith(text[cursor - 1]!)) cursor--
  return cursor
}
