/*
 * Feeds the scroll rule of the panel with offsets 16 ms apart.
 */
import {expect, test} from 'vitest'
import {HideOnScroll} from './HidingPanel'

test('a panel hides when the user scrolls down and returns when they scroll up, but ignores small movements', () => {
  const rule = new HideOnScroll()
  let now = 0
  const scroll = (...offsets: number[]) => {
    for (const offset of offsets) rule.onScroll(offset, (now += 16))
    return rule.isShown
  }
  expect(scroll(4, 8, 12)).toBe(true)
  expect(scroll(40, 80)).toBe(false)
  // Steps of 4 and 2 are below the limit of 8, so the panel stays hidden.
  expect(scroll(76, 74)).toBe(false)
  expect(scroll(40)).toBe(true)
})
