import {expect, test} from 'vitest'
import {typedPhone, wholePhone} from './phones'

test.each([
  ['911112222', '911112222'],
  ['9 1111 2222', '911112222'],
  ['+56 9 1111 2222', '911112222'],
  ['56911112222', '911112222'],
  ['0056 9 1111-2222', '911112222'],
  ['09 1111 2222', '911112222'],
  ['9123+56 9 1111 2222', '911112222'],
  ['91111222233', '911112222'],
  // Numbers of other countries.
  ['+91 98765 43210', ''],
  ['0034 612 345 678', ''],
  // A number with its country code, while the user types it.
  ['56', '56'],
  ['569', '9'],
])('the number "%s" is %s', (typed, digits) => {
  expect(typedPhone(typed)).toBe(digits)
  expect(wholePhone(typed)).toBe(digits.length === 9 ? `56${digits}` : '')
})
