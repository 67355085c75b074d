/*
 * Checks the opening hours against one made-up week, whose rows cover spans past midnight, days
 * without hours, mixed spellings and an unreadable time. The tests of the present state and of the
 * next opening share this `week`, so a changed row shifts the expectations of both.
 */
import {expect, test} from 'vitest'
import {buildWeekHours, findNextOpening, isClosedNow, isOpenNow, runningHours} from './openingHours'

/** 1 January 2024 was a Monday. */
const at = (day: number, time: string) => new Date(`2024-01-0${day}T${time}:00`)
const day = (day: string, opening: string, closing: string) => ({day, opening, closing})

/**
 * Tuesday's row runs until Wednesday 06:00, and Wednesday's until midnight. The text "8" is not
 * "HH:mm", so Friday counts as closed, and Sunday has no row.
 */
const week = [
  day('Lunes', '08:00', '20:00'),
  day('MARTES', '22:00', '06:00'),
  day('miercoles', '08:00', '00:00'),
  day('Jueves', '', ''),
  day('Viernes', '8', '20:00'),
  day('Sabado', '09:00', '14:00'),
]

test.each([
  [1, '07:59', false],
  [1, '08:00', true],
  [1, '19:59', true],
  [1, '20:00', false],
  [2, '21:59', false],
  [2, '23:00', true],
  [3, '05:59', true],
  [3, '06:01', false],
  [3, '23:59', true],
  [4, '00:01', false],
  [4, '12:00', false],
  [5, '12:00', false],
  [6, '12:00', true],
  [7, '12:00', false],
])('on day %i at %s: open %s', (weekDay, time, expected) => {
  expect(isOpenNow({fullTime: false, openingHours: week}, at(weekDay, time))).toBe(expected)
  expect(!!runningHours(week, at(weekDay, time))).toBe(expected)
})

test.each([
  ['without known hours', {fullTime: false, openingHours: []}, false],
  ['that has closed', {fullTime: false, openingHours: week}, true],
  ['that never closes', {fullTime: true, openingHours: week}, false],
])('whether a station %s is shown as closed', (_, schedule, expected) => {
  expect(isClosedNow(schedule, at(1, '21:00'))).toBe(expected)
})

test('midnight to midnight is open all day', () => {
  const always = [day('Lunes', '00:00', '00:00')]
  expect(['00:00', '13:00', '23:59'].map(time => !!runningHours(always, at(1, time)))).toEqual([true, true, true])
  // Monday's span ends at minute 0 of Tuesday, and minute 0 is no longer before it.
  expect(runningHours(always, at(2, '00:00'))).toBeUndefined()
})

test.each([
  [1, '07:00', 'Lunes', 0],
  [1, '21:00', 'Martes', 1],
  [3, '09:00', 'Sábado', 3],
  [6, '15:00', 'Lunes', 2],
])('on day %i at %s it opens next on %s, %i days ahead', (weekDay, time, name, daysAhead) => {
  // `buildWeekHours` reads the real clock here, but only for `isToday`, which `findNextOpening`
  // ignores.
  expect(findNextOpening(buildWeekHours(week), at(weekDay, time))).toMatchObject({day: {day: name}, daysAhead})
})

test('a station that only opens today opens again in a week', () => {
  const onlyMonday = buildWeekHours([day('Lunes', '08:00', '20:00')])
  // On Monday at 21:00 today's opening is past, so the search goes round to day 7, where the time
  // no longer counts.
  expect(findNextOpening(onlyMonday, at(1, '21:00'))?.daysAhead).toBe(7)
})
