import {folded} from '@/values/foldDiacritics'

/** Splits a text at the first match, ignoring case and accents. */
export function splitAtMatch(written: string, query: string): [before: string, match: string, after: string] {
  // Combines each letter with its accent. Otherwise an accent could be a separate character.
  const text = written.normalize()
  const wanted = folded(query).trim()
  const at = wanted ? folded(text).indexOf(wanted) : -1
  if (at < 0) return ['', '', text]
  return [text.slice(0, at), text.slice(at, at + wanted.length), text.slice(at + wanted.length)]
}
