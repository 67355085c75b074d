/*
 * Checks that pages advance by themselves and are all readable, unless a screen reader is known to
 * be on.
 */
import {act, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {screenReader} from '@/platform/phone/screenReader'
import {showPage} from '@test/showPage'
import {IntroCarouselScreen} from './IntroCarouselScreen'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // This state is shared by the whole module and would leak into the next test.
  screenReader.isOn = undefined
})

test.each([
  ['a screen reader reads only the page in front, which stays', true, {readable: 1, moves: 0}],
  ['in browsers pages advance, and all of them are readable at any time', undefined, {readable: 3, moves: 1}],
])('%s', (_what, isOn, {readable, moves}) => {
  vi.useFakeTimers()
  const scroll = vi.fn()
  HTMLElement.prototype.scroll = scroll
  screenReader.isOn = isOn
  showPage(<IntroCarouselScreen />)
  expect(screen.getAllByRole('heading')).toHaveLength(readable)
  // Six seconds pass the five-second delay once. No scroll event follows the mocked scroll, so no
  // second timer starts.
  act(() => void vi.advanceTimersByTime(6000))
  expect(scroll).toHaveBeenCalledTimes(moves)
})
