/*
 * Checks how the goals of a mission decide its kind and progress text, how a countdown is written,
 * and how missions are grouped by month.
 */
import {expect, test} from 'vitest'
import type {Mission} from '@/session/userData'
import {byMonth, countdownText, kindOf, progressText} from './missionKinds'

/**
 * The default target is 1 because a goal of a flash mission counts as reached when its amount is
 * exactly 1.
 */
const goal = (tipo: string, cantidadAcumulada: number, cantidadMeta = 1) => ({tipo, cantidadMeta, cantidadAcumulada})
const mission = (metas: Mission['metas'], fechaFin = new Date(2026, 2, 5)) => ({metas, fechaFin}) as Mission

test.each([
  [[goal('COMBUSTIBLE', 2, 3)], 'fuel', '¡Vas bien! llevas 2 de 3 cargas ⛽️ ✨'],
  [[goal('TIENDA', 0, 5)], 'store', 'Vamos Ana comienza! 🚀'],
  [[goal('TIENDA', 1), goal('TIENDA', 1), goal('COMBUSTIBLE', 0)], 'flash', '¡Vas bien! llevas 2 de 3 🙌'],
  [[goal('TIENDA', 0), goal('COMBUSTIBLE', 0)], 'flash', '¡El tiempo corre Ana! 👀'],
  [[], 'flash', '¡El tiempo corre Ana! 👀'],
])('the progress of %j', (metas, kind, text) => {
  expect(kindOf(mission(metas))).toBe(kind)
  expect(progressText(mission(metas), 'Ana')).toBe(text)
  // Without a name the space before it goes too. Texts that hold no name stay as they are.
  expect(progressText(mission(metas), '')).toBe(text.replace(' Ana', ''))
})

test('the countdown can exceed 24 hours, and stops at zero', () => {
  // 93,784,999 ms are 26 hours, 3 minutes, 4 seconds and a rest of 999 ms that is dropped, not
  // rounded up.
  expect([3_723_000, 93_784_999, -5000].map(countdownText)).toEqual(['01:02:03', '26:03:04', '00:00:00'])
})

test('consecutive missions that were completed in the same month share a heading', () => {
  // March, March, February, March: only neighbours are joined, so the last one opens a third
  // group. Months count from 0, so 2 is March.
  const days = [new Date(2024, 2, 9), new Date(2025, 2, 1), new Date(2025, 1, 1), new Date(2025, 2, 2)]
  const groups = byMonth(days.map(day => mission([], day)))
  expect(groups.map(({month, missions}) => [month, missions.length])).toEqual([
    [2, 2],
    [1, 1],
    [2, 1],
  ])
})
