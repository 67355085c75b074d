import {expect, test} from 'vitest'
import {allowedComment} from './allowedComment'

test.each([
  ['a sign at the end', 'Bien', 'Bien!', 'Bien'],
  ['a sign in the middle', 'Muy bien', 'Muy! bien', 'Muy bien'],
  ['a pasted text with a sign', '', 'Muy bien! Gracias', 'Muy bien'],
  ['the same behind some text', 'Ah ', 'Ah bien! Ah ', 'Ah bien'],
  ['accents and money', '', 'Café a $1.990, ñam pingüino @orvel\n', 'Café a $1.990, ñam pingüino @orvel\n'],
  ['a deletion', 'aaa', 'aa', 'aa'],
  ['what is too long', '', 'a'.repeat(600), 'a'.repeat(510)],
])('%s', (_, former, text, kept) => {
  expect(allowedComment(text, former)).toBe(kept)
})
