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
  ['+9 1111 2222', '911112222'],
  ['+56 (0)9 1111 2222', '911112222'],
  ['\u202a(0056) 9 1111\u20112222\u202c', '911112222'],
  ['+56 2 2111 2222', '221112222'],
  // Numbers of other countries.
  ['+91 98765 43210', ''],
  ['0034 612 345 678', ''],
  // A number with its country code, while the user types it.
  ['56', '56'],
  ['569', '9'],
  ['+5', '5'],
  ['5622111222', '22111222'],
  // Without the 9 of mobile numbers.
  ['56112222', '56112222'],
])('the number "%s" is %s', (typed, digits) => {
  expect(typedPhone(typed)).toBe(digits)
  expect(wholePhone(typed)).toBe(/^9.{8}$/.test(digits) ? `56${digits}` : '')
})
