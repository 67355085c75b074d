/*
 * Checks the waiting overlay with fake timers, so that the 150 ms before it becomes visible pass
 * only on command. The list of waits lives in the module and outlasts a test, so each test ends
 * what it began, or the next would start with the screen blocked.
 */
import {act, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {Tap} from './Tap'
import {showQuestion, showWaiting, WaitingLayer} from './waiting'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms))
const begin = () => {
  let end = () => {}
  act(() => void (end = showWaiting()))
  return end
}
const loader = () => screen.queryByRole('progressbar')

test('a short wait shows nothing, a longer one the loading indicator', () => {
  render(<WaitingLayer />)
  const end = begin()
  pass(100)
  expect(loader()).toBeNull()
  pass(100)
  expect(loader()).toBeTruthy()
  act(end)
  expect(loader()).toBeNull()
})

test('during a wait nothing below can be pressed or read, "Cargando" is announced, and then the focus is back', () => {
  const press = vi.fn()
  render(<WaitingLayer pages={<Tap label="Pagar" onPress={press} />} />)
  const button = screen.getByRole('button')
  button.focus()
  const end = begin()
  // No time has passed, so the overlay is still invisible, and `fireEvent` dispatches on the
  // button itself: lying on top would not stop this press.
  fireEvent.click(button)
  expect(press).not.toHaveBeenCalled()
  pass(200)
  expect(button.closest('[inert]')).toBeTruthy()
  expect(screen.getByText('Cargando').getAttribute('aria-live')).toBe('polite')
  act(end)
  expect(button.closest('[inert]')).toBeNull()
  expect(document.activeElement).toBe(button)
})

test('ending a wait several times does not end another one', () => {
  render(<WaitingLayer />)
  const endFirst = begin()
  const endSecond = begin()
  pass(200)
  // The second call finds its entry already removed; a mere counter would drop to zero here.
  act(() => {
    endFirst()
    endFirst()
  })
  expect(loader()).toBeTruthy()
  act(endSecond)
  expect(loader()).toBeNull()
})

test('a question is shown above earlier waits, and below those that start afterwards', () => {
  render(<WaitingLayer />)
  const endWait = begin()
  let endQuestion = () => {}
  act(() => void (endQuestion = showQuestion()))
  pass(200)
  expect(loader()).toBeNull()
  const endAnswering = begin()
  pass(200)
  expect(loader()).toBeTruthy()
  act(endAnswering)
  expect(loader()).toBeNull()
  // The question stopped the first wait's timer, so the 150 ms run anew.
  act(endQuestion)
  pass(200)
  expect(loader()).toBeTruthy()
  act(endWait)
})
