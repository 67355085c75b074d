import {act, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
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

test('a short wait shows nothing, a longer one its loader', () => {
  render(<WaitingLayer />)
  const end = begin()
  pass(100)
  expect(loader()).toBeNull()
  pass(100)
  expect(loader()).toBeTruthy()
  act(end)
  expect(loader()).toBeNull()
})

test('each wait ends itself alone, however often it is ended', () => {
  render(<WaitingLayer />)
  const endFirst = begin()
  const endSecond = begin()
  pass(200)
  act(() => {
    endFirst()
    endFirst()
  })
  expect(loader()).toBeTruthy()
  act(endSecond)
  expect(loader()).toBeNull()
})

test('a question lies in front of the waits before it, and behind those that it begins', () => {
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
  act(endQuestion)
  pass(200)
  expect(loader()).toBeTruthy()
  act(endWait)
})
