import '../../test/mocks'
import {expect, test, vi} from 'vitest'
import {openRoutes} from '@/design/navigation'
import {beginTouch, isStray} from './doubleTap'

const bringToFront = (key: string) => vi.mocked(openRoutes).mockReturnValue([{key, name: '/'}])

let start = 0

test.each([
  ['the second half of a double tap', 'bills 0, checkout 50', '✓-'],
  ['a series of quick taps until it pauses', 'bills 0, checkout 200, checkout 400, checkout 800', '✓--✓'],
  ['the second half on the page below a dialog that has closed', 'dialog 0, bills 90', '✓-'],
  ['no deliberate tap', 'bills 0, checkout 400', '✓✓'],
  ['no quick tap in another place', 'checkout 0, PIN 150 x120, PIN 250 x240', '✓✓✓'],
  ['no quick tap on the same page', 'store 0, store 90, store 180, store 270, store 360', '✓✓✓✓✓'],
])('the app ignores %s', (_, touches, result) => {
  start += 10_000
  const taken = touches.split(', ').map(touch => {
    const [page, ms, x] = touch.split(/ x?/)
    bringToFront(page!)
    beginTouch({at: start + Number(ms), x: Number(x ?? 0), y: 0})
    return isStray() ? '-' : '✓'
  })
  expect(taken.join('')).toBe(result)
})

test('the app ignores a touch that ends on another page than it began', () => {
  start += 10_000
  bringToFront('bills')
  beginTouch({at: start, x: 0, y: 0})
  bringToFront('checkout')
  expect(isStray()).toBe(true)
})
