import {afterEach, expect, test, vi} from 'vitest'
import {
  formatDate,
  formatDateAndTime,
  formatDateAtTime,
  formatDateEsCl,
  formatIsoDateTime,
  localTimeWithOffset,
  parseDate,
} from './dates'

afterEach(() => void vi.useRealTimers())

const afternoon = new Date(2024, 2, 5, 14, 7, 9)

test.each([
  [formatDate(afternoon), '05/03/2024 14:07'],
  [formatDate(afternoon, {dateOnly: true}), '05/03/2024'],
  [formatDateAtTime('2024-03-05T14:07:00'), '05/03/2024 a las 14:07'],
  [formatDateAtTime('2024-03-05 14:07:00'), '05/03/2024 a las 14:07'],
  [formatDateAtTime('2024-03-05'), '05/03/2024 a las 00:00'],
  [formatDateEsCl(afternoon), '05 mar 2024'],
  [formatDateEsCl(new Date(2024, 8, 5), {pattern: 'd MMM. yyyy'}), '5 sept. 2024'],
  [formatDateEsCl(afternoon, {pattern: "dd/MM/yyyy 'a las' HH:mm 'horas'"}), '05/03/2024 a las 14:07 horas'],
  [formatDateEsCl(afternoon, {pattern: 'yyyy-MM-ddTHH:mm:ss'}), '2024-03-05T14:07:09'],
  [formatDateAndTime(afternoon), '05 mar 2024 - 02:07 p. m.'],
  [formatDateAndTime(new Date(2024, 2, 5)), '05 mar 2024 - 12:00 a. m.'],
])('a date is written as %s', (text, expected) => {
  expect(text).toBe(expected)
})

test('formatDateAtTime throws for text that is not an ISO 8601 date', () => {
  expect(() => formatDateAtTime('mañana')).toThrow()
  expect(() => formatDateAtTime('')).toThrow()
  expect(() => formatDateAtTime('05/03/2024')).toThrow()
})

test.each([
  ['2027-01-04T02:10:00Z', '2027-01-03T23:10:00', '-03:00'],
  // Clocks go back from midnight to 23:00.
  ['2027-04-04T02:10:00Z', '2027-04-03T23:10:00', '-03:00'],
  ['2027-04-04T03:10:00Z', '2027-04-03T23:10:00', '-04:00'],
])('%s is written in local time', (moment, local, offset) => {
  const time = new Date(moment)
  vi.useFakeTimers({toFake: ['Date'], now: time})
  expect(formatIsoDateTime()).toBe(local)
  expect(localTimeWithOffset(time)).toBe(local.replace('T', ' ') + offset)
  expect(parseDate(localTimeWithOffset(time))).toEqual(time)
})
