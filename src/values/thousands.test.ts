/*
 * Checks how numbers, distances and phone numbers are written in Chilean style, with dots between
 * thousands and a comma before decimals.
 */
import {expect, test} from 'vitest'
import {formatDistanceKm} from './distance'
import {formatPhone} from './phones'
import {decimalText, hundredths} from './thousands'

// Rounding may carry into the whole part: 1999.96 with one decimal becomes "2000.0", loses its
// zero and is written "2.000".
test.each([
  [decimalText(1234.5), '1.234,5'],
  [decimalText(0.126, 2), '0,13'],
  [decimalText(3, 2, 1), '3,0'],
  [decimalText(1999.96, 1), '2.000'],
  [hundredths(12), '12,00'],
  [formatDistanceKm(0.44), '0,4'],
  [formatDistanceKm(0.96), '1'],
  [formatDistanceKm(1234.4), '1.234'],
  [formatPhone(56911111111), '+56 9 1111 1111'],
  [formatPhone('+56911111111'), '+56 9 1111 1111'],
  [formatPhone('566000000600'), '+566000000600'],
])('%s is written %s', (text, written) => expect(text).toBe(written))
