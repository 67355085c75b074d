import {expect, test} from 'vitest'
import {itemOfPage, neighbour, pageAfterDrag} from './carouselPages'

test('an infinite carousel of three shows the third page before the first, in both directions', () => {
  expect([-4, -1, 0, 2, 3].map(page => itemOfPage(page, 3))).toEqual([2, 2, 0, 2, 0])
  expect(itemOfPage(5, 0)).toBe(0)
})

test('a finite carousel returns from the last page to the first', () => {
  expect(neighbour(2, 1, 3, false)).toBe(0)
  expect(neighbour(0, -1, 3, false)).toBe(2)
  expect(neighbour(2, 1, 3, true)).toBe(3)
})

test.each([
  ['a short slow drag returns to the page', {page: 1, dragged: 0.2, speed: 0, isCircle: false, to: 1}],
  ['a long drag moves to the next page', {page: 1, dragged: 0.6, speed: 0, isCircle: false, to: 2}],
  ['a quick flick back counts more than the distance', {page: 1, dragged: 0.6, speed: -1, isCircle: false, to: 0}],
  ['the last page of a finite carousel stays', {page: 2, dragged: 0.9, speed: 2, isCircle: false, to: 2}],
  ['the last page of an infinite carousel moves on', {page: 2, dragged: 0.9, speed: 2, isCircle: true, to: 3}],
])('%s', (_, {page, dragged, speed, isCircle, to}) => {
  expect(pageAfterDrag(page, dragged, speed, 3, isCircle)).toBe(to)
})
