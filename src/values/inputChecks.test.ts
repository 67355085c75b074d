/*
 * Feeds tables of inputs and expected verdicts to the form checks. The age check reads the current
 * time itself, so its table sets a fake clock, which is put back after each test.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {
  consistsOf,
  isAtLeast18YearsOld,
  isValidEmail,
  nameLetters,
  passwordsDiffer,
  passwordsMatch,
} from './inputChecks'

afterEach(() => void vi.useRealTimers())

test.each([
  ['ana.soto+app@mi-correo.cl', true],
  ['Ana@correo.cl', false],
  ['ana@correo.c', false],
  ['ana@correo.abcdefghijklmnop', false],
  ['ana@correo', false],
  ['ana soto@correo.cl', false],
])('%s: %s', (text, isValid) => expect(isValidEmail(text)).toBe(isValid))

test.each([
  ['Agüero', true],
  ["O'Higgins", true],
  ['María-José', true],
  ['Ana 2', false],
  ['×', false],
])('%s is a name: %s', (text, isName) => expect(consistsOf(nameLetters, text)).toBe(isName))

// Eighteen years before 29 February 2024 is a day that 2006 lacks, so `Date` rolls it over to 1
// March: a birth on that day still passes, one on 2 March does not.
test.each([
  ['2025-12-30T15:00', new Date(2007, 11, 30), true],
  ['2025-12-30T15:00', new Date(2007, 11, 31), false],
  ['2024-02-29T09:00', new Date(2006, 2, 1), true],
  ['2024-02-29T09:00', new Date(2006, 2, 2), false],
])('on %s, born on %s: of age %s', (now, birthDate, isAdult) => {
  // The text has no time zone and is read as local time, so the calendar day is the same wherever
  // the tests run.
  vi.useFakeTimers({now: new Date(now)})
  expect(isAtLeast18YearsOld(birthDate)).toBe(isAdult)
})

// With "neither", both functions return `false`: "siete12" has seven characters, one too few, even
// though it is repeated correctly.
test.each([
  ['ocho1234', 'ocho1234', 'match'],
  ['ocho1234', 'ocho12345', 'differ'],
  ['siete12', 'siete12', 'neither'],
  ['ocho1234', 'ocho123', 'neither'],
])('"%s" and "%s": %s', (password, repeated, verdict) => {
  expect(passwordsMatch(password, repeated)).toBe(verdict === 'match')
  expect(passwordsDiffer(password, repeated)).toBe(verdict === 'differ')
})
