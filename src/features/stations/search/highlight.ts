import {folded} from '@/values/foldDiacritics'

/** What stands before the first match, the match as it is written there, and the rest. */
export function splitAtMatch(written: string, query: string): [before: string, match: string, after: string] {
  // An accent may be a character of its own.
  const text = written.normalize()
  const wanted = folded(query).trim()
  const at = wanted ? folded(text).indexOf(wanted) : -1
  if (at < 0) return ['', '', text]
  return [text.slice(0, at), text.slice(at, at + wanted.length), text.slice(at + wanted.length)]
}
