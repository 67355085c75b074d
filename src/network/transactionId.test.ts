/*
 * Pins down the base 62 conversion and the shape and uniqueness of transaction ids.
 */
import {expect, test} from 'vitest'
import {generateTransactionId, toBase62} from './transactionId'

// The digit Z stands for 61, so 3843 = 61 × 62 + 61 gives ZZ.
test.each([
  [0, ''],
  [61, 'Z'],
  [62, '10'],
  [3843, 'ZZ'],
  [2 ** 48 - 1, '1hVwxnaA7'],
])('%d to the base 62', (value, text) => {
  expect(toBase62(value)).toBe(text)
})

test('each attempt has its own id of 40 characters', () => {
  const ids = Array.from({length: 500}, generateTransactionId)
  for (const id of ids) expect(id).toMatch(/^[0-9a-zA-Z]{29}X[0-9a-zA-Z]{10}$/)
  expect(new Set(ids).size).toBe(500)
})
