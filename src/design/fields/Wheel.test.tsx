import {fireEvent, render, screen} from '@testing-library/react'
import {useLayoutEffect, useState} from 'react'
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
  wheel.scrollTop = 80
  fireEvent.scroll(wheel)
  unmount()
  // What is no longer on the page has no place to scroll to.
  wheel.scrollTop = 0
  vi.advanceTimersByTime(1000)
  expect(onTurn.mock.calls).toEqual([[2]])
})

test('a wheel that has rolled on is not turned back by a late answer, but follows what others choose', () => {
  const wheelAt = (selected: number) => (
    <Wheel items={['a', 'b', 'c']} selected={selected} onTurn={() => {}} height={120} itemExtent={40} textStyle={{}} />
  )
  const {rerender} = render(wheelAt(0))
  const wheel = screen.getByRole('slider')
  const rolled = vi.fn()
  wheel.scroll = wheel.scrollTo = rolled
  for (const top of [40, 80]) {
    wheel.scrollTop = top
    fireEvent.scroll(wheel)
    vi.advanceTimersByTime(200)
  }
  rerender(wheelAt(1))
  rerender(wheelAt(2))
  expect(rolled).not.toHaveBeenCalled()
  rerender(wheelAt(1))
  expect(rolled).toHaveBeenCalledOnce()
})

test('a wheel that is turned as soon as it is there does not roll back', () => {
  const rolled = vi.fn()
  function Form() {
    const [row, setRow] = useState(0)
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
