/*
 * Runs both hooks on a fake clock that starts at 0, so the end of a mission in hours is also its
 * distance from the start.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Mission} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'
import {useEnds, useIsOver} from './useIsOver'

// Vitest moves this above the imports, so the hooks get the mock and its calls can be counted.
vi.mock('@/session/userRecord', () => ({fetchUserRecord: vi.fn()}))

const hour = 3_600_000
const mission = (hours = 1) => ({estadoMision: 'EN_PROGRESO', fechaFin: new Date(hours * hour)}) as Mission
const pass = (hours: number) => act(() => void vi.advanceTimersByTime(hours * hour))

beforeEach(() => void vi.useFakeTimers({now: 0}))
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('a mission ends on time, also when the user’s record was loaded again meanwhile', () => {
  const {result, rerender} = renderHook(useIsOver, {initialProps: mission()})
  pass(0.5)
  // A new object with the same end, as after a reload. The end must still come after one hour in
  // all.
  rerender(mission())
  pass(0.5)
  expect(result.current).toBe(true)
})

test('the user’s record is loaded once for all missions that end together, and again after the next one', () => {
  renderHook(() => useEnds([mission(), mission(), mission(20)]))
  pass(1)
  expect(fetchUserRecord).toHaveBeenCalledTimes(1)
  // 1 + 19 hours reach the end of the third mission.
  pass(19)
  expect(fetchUserRecord).toHaveBeenCalledTimes(2)
})
