/*
 * Checks that the wheel reports a turn even when it closes at once, and that it rolls by itself
 * only for a value set elsewhere. The tests set `scrollTop` and fire a scroll event in place of a
 * finger. Rows are 40 high, so an offset of 80 means row 2.
 */
import {fireEvent, render, screen} from '@testing-library/react'
import {useLayoutEffect, useState} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Wheel} from './Wheel'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a choice is kept when the wheel is closed immediately afterwards', () => {
  const onTurn = vi.fn()
  const look = {height: 120, itemExtent: 40, textStyle: {}}
  const {unmount} = render(
    <Wheel {...look} label="Año" items={['2007', '2008', '2009']} selected={0} onTurn={onTurn} />,
  )
  const wheel = screen.getByRole('slider')
  wheel.scrollTop = 80
  fireEvent.scroll(wheel)
  unmount()
  // An element that has been removed from the page has no scroll offset.
  wheel.scrollTop = 0
  vi.advanceTimersByTime(1000)
  expect(onTurn.mock.calls).toEqual([[2]])
})

test('an outdated `selected` does not turn the wheel back, but it follows a value that was set elsewhere', () => {
  const wheelAt = (selected: number) => (
    <Wheel items={['a', 'b', 'c']} selected={selected} onTurn={() => {}} height={120} itemExtent={40} textStyle={{}} />
  )
  const {rerender} = render(wheelAt(0))
  const wheel = screen.getByRole('slider')
  const rolled = vi.fn()
  // Either method could roll the wheel, so both are replaced by one mock that counts the calls.
  wheel.scroll = wheel.scrollTo = rolled
  // Turns to row 1 and then to row 2, with time for each to be reported.
  for (const top of [40, 80]) {
    wheel.scrollTop = top
    fireEvent.scroll(wheel)
    vi.advanceTimersByTime(200)
  }
  // Row 1 arrives late, when the wheel already stands at row 2. Once `selected` has caught up with
  // 2, the same 1 counts as a new value and rolls the wheel.
  rerender(wheelAt(1))
  rerender(wheelAt(2))
  expect(rolled).not.toHaveBeenCalled()
  rerender(wheelAt(1))
  expect(rolled).toHaveBeenCalledOnce()
})

test('a wheel that is turned immediately after it appears does not roll back', () => {
  const rolled = vi.fn()
  function Form() {
    const [row, setRow] = useState(0)
    // React runs a child's layout effects before its parent's, so this turn comes right after
    // those of the wheel and before the first paint.
    useLayoutEffect(() => {
      const wheel = screen.getByRole('slider')
      wheel.scroll = wheel.scrollTo = rolled
      wheel.scrollTop = 80
      fireEvent.scroll(wheel)
    }, [])
    return <Wheel items={['a', 'b', 'c']} selected={row} onTurn={setRow} height={120} itemExtent={40} textStyle={{}} />
  }
  render(<Form />)
  expect(rolled).not.toHaveBeenCalled()
})
