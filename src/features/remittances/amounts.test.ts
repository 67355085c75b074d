/*
 * Checks that dots are accepted only between full groups of three digits.
 */
import {expect, test} from 'vitest'
import {parseAmountText} from './amounts'

test.each([
  ['1.500.000', 1_500_000],
  ['50000', 50_000],
  ['50000.00', 0],
  ['', 0],
])('"%s" is %i', (text, amount) => expect(parseAmountText(text)).toBe(amount))
