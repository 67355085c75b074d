/*
 * Checks that a wheel unmounted right after a scroll still reports the choice, exactly once.
 */
import {fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Wheel} from './Wheel'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('who closes a wheel at once keeps what they have chosen', () => {
  const onTurn = vi.fn()
  const look = {height: 120, itemExtent: 40, textStyle: {}}
  const {unmount} = render(
    <Wheel {...look} label="Año" items={['2007', '2008', '2009']} selected={0} onTurn={onTurn} />,
  )
  const wheel = screen.getByRole('slider')
  // With rows 40 high, an offset of 80 is index 2, the '2009' expected below.
  wheel.scrollTop = 80
  fireEvent.scroll(wheel)
  unmount()
  // What is no longer on the page has no place to scroll to.
  wheel.scrollTop = 0
  vi.advanceTimersByTime(1000)
  expect(onTurn.mock.calls).toEqual([[2]])
})
