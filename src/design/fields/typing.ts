import {withLatinDigits} from '@/values/digits'

/** A text that was just typed or pasted, on both sides of the cursor. */
export type Typed = {before: string; behind: string}

export type TypingRules = {
  /** Which characters may be typed, like `/[+0-9]/`; all others are dropped. */
  allowed?: RegExp
  /** A full field takes no more, wherever the cursor stands. */
  maxLength?: number
  /** What becomes of the whole text, whose end stood behind the cursor; nothing where the field stays as it was. */
  keep?: (text: string, behind: string) => string | undefined
  /** How a text that was pasted is read. */
  readPasted?: (text: string) => string
}

/** What is let in of a text that was changed from an old one. */
export function allowedOf({before, behind}: Typed, old: string, {allowed, readPasted}: TypingRules): Typed {
  let start = 0
  while (start < before.length && before[start] === old[start]) start++
  const added = before.slice(start)
  const read = readPasted && added.length > 1 ? readPasted(added) : added
  return {before: filter(before.slice(0, start) + read, allowed), behind: filter(behind, allowed)}
}

function filter(text: string, allowed?: RegExp) {
  if (!allowed) return text
  const isAllowed = (character: string) => {
    allowed.lastIndex = 0
    return allowed.test(character)
  }
  return Array.from(text, character => [character, withLatinDigits(character)].find(isAllowed)).join('')
}

/** What the field makes of that; nothing where it stays as it was. */
export function keptOf(
  typed: Typed,
  old: string,
  {allowed, keep, maxLength = Infinity}: TypingRules,
): string | undefined {
  const whole = typed.before + typed.behind
  const text = keep ? keep(whole, typed.behind) : whole
  // What was too long from the start can still be shortened.
  const excess = (text?.length ?? 0) - Math.max(maxLength, filter(old, allowed).length)
  if (!text || excess <= 0) return text
  const cursor = Math.max(excess, cursorIn(text, typed))
  // Half an emoji is none.
  return text.slice(0, cursor - excess).replace(/[\uD800-\uDBFF]$/, '') + text.slice(cursor)
}

/** Amounts and RUTs get these by themselves. */
const isSign = (character = '') => character === '.' || character === '-'

/** Where the cursor stands in a text that was written anew: behind the characters behind which it stood. */
export function cursorIn(text: string, {before, behind}: Typed): number {
  let left = behind.replace(/[.-]/g, '').length
  let cursor = text.length
  while (left > 0 && cursor > 0) if (!isSign(text[--cursor])) left--
  while (isSign(text[cursor - 1]) && !before.endsWith(text[cursor - 1]!)) cursor--
  return cursor
}
