/*
 * Checks the order of semantic versions, including early ones, build numbers and an invalid text.
 */
import {expect, test} from 'vitest'
import {isOlderVersion} from './versions'

// Numbers compare by value, so 4 comes before 10 and "beta.2" before "beta.11".
test.each([
  ['3.4.0', '3.4.0', false],
  ['3.4.0', '3.10.0', true],
  ['3.10.0', '3.4.0', false],
  ['3.4.0-beta', '3.4.0', true],
  ['3.4.0', '3.4.0-beta', false],
  ['3.4.0-beta.2', '3.4.0-beta.11', true],
  ['3.4.0-beta', '3.4.0-beta.1', true],
  ['3.4.0+7', '3.4.0+8', false],
  ['3.4.0', '', false],
])('%s is older than %s: %s', (installed, wanted, expected) => {
  expect(isOlderVersion(installed, wanted)).toBe(expected)
})
