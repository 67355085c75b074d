/*
 * Checks that `allowedComment` drops characters without closing the gap, so losing "…" leaves two
 * spaces, and that it cuts 600 letters to 510.
 */
import {expect, test} from 'vitest'
import {allowedComment} from './allowedComment'

test.each([
  ['a sign in the middle', 'Muy! bien', 'Muy bien'],
  ['a whole sentence', '¡Muy malo! … esperé 20 min', 'Muy malo  esperé 20 min'],
  ['accents and money', 'Café a $1.990, ñam pingüino @orvel\n', 'Café a $1.990, ñam pingüino @orvel\n'],
  ['what is too long', 'a'.repeat(600), 'a'.repeat(510)],
])('%s', (_, text, kept) => expect(allowedComment(text)).toBe(kept))
