/*
 * Pins the formats of card numbers and expiry dates, above all for short or unreadable input.
 */
import {expect, test} from 'vitest'
import {formatCardNumber, formatExpiryLong, formatExpiryShort} from './cardNumbers'

test.each([
  ['5196080012344821', '5196 0800 1234 4821'],
  ['519608001234482', '0000 0000 0000 4821'],
  ['', '0000 0000 0000 4821'],
])('the number "%s" is shown as "%s"', (number, shown) => expect(formatCardNumber(number, '4821')).toBe(shown))

// Month 13 is capped to December only in the long form. Month "00" has no name, which leaves the
// leading space.
test.each([
  ['2903', '03/29', 'Marzo del 2029'],
  ['2913', '13/29', 'Diciembre del 2029'],
  ['29x', '00/00', 'Diciembre del 2029'],
  ['2900', '00/29', ' del 2029'],
  ['', '00/00', 'Enero 2030'],
])('the expiry date "%s" is shown as "%s" and "%s"', (expiry, short, long) => {
  expect([formatExpiryShort(expiry), formatExpiryLong(expiry)]).toEqual([short, long])
})
