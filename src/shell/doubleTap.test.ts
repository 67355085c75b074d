import {beforeEach, expect, test, vi} from 'vitest'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {beginTouch, isStray} from './doubleTap'

const app = vi.hoisted(() => ({front: '', content: 0, stepsBack: 0, tellChange: () => {}, tellContent: () => {}}))
vi.mock('@/design/navigation', () => ({
  navigation: {addListener: (_: string, listen: () => void) => (app.tellChange = listen)},
  openRoutes: () => [{key: app.front, name: '/'}],
}))
vi.mock('@/design/pageContent', () => ({
  afterContentChange: {add: (listen: () => void) => (app.tellContent = listen)},
  contentOf: () => app.content,
}))
vi.mock('@/design/controls/BackControl', () => ({countStepsBack: () => app.stepsBack}))

let start = 0
const bringToFront = (key: string) => {
  app.front = key
  app.tellChange()
}

beforeEach(() => {
  vi.useFakeTimers({now: (start += 10_000)})
  return () => vi.useRealTimers()
})

/**
 * Plays steps such as "checkout 90": at 90 ms the checkout appears. With ":" and a place, as in "checkout 90:0", the user
 * touches it there. "back" is a touch on the back button.
 */
function play(steps: string) {
  const taken = steps.split(', ').map(step => {
    const [page, ms, place] = step.split(/[ :]/)
    vi.setSystemTime(start + Number(ms))
    bringToFront(page!)
    if (!place) return ''
    // The clock of the touches is another one.
    beginTouch({at: 5 * start + Number(ms), x: place === 'back' ? 0 : Number(place), y: 0})
    const isIgnored = isStray()
    if (place === 'back' && !isIgnored) app.stepsBack++
    return isIgnored ? '-' : '✓'
  })
  return taken.join('')
}

test.each([
  ['the second half of a double tap', 'bills 0:0, checkout 90:0', '✓-'],
  ['the second half of a slow one', 'bills 0:0, checkout 490:0', '✓-'],
  ['a series of quick taps until it pauses', 'bills 0:0, checkout 250:0, checkout 700:0, checkout 1250:0', '✓--✓'],
  ['the second half on the page below a dialog that has closed', 'dialog 0:0, bills 90:0', '✓-'],
  ['an impatient tap just as a slow page appears', 'bills 0:0, checkout 1900, checkout 2100:0', '✓-'],
  ['no deliberate tap', 'bills 0:0, checkout 100, checkout 520:0', '✓✓'],
  ['no deliberate tap after a slow page has appeared', 'bills 0:0, checkout 1900, checkout 2350:0', '✓✓'],
  ['no quick tap in another place', 'checkout 0:0, PIN 150:120, PIN 250:240', '✓✓✓'],
  ['no quick tap on the same page', 'store 0:0, store 90:0, store 180:0, store 270:0, store 360:0', '✓✓✓✓✓'],
  ['no quick step back over several pages', 'third 0:back, second 350:back, first 700:back', '✓✓✓'],
  ['a double tap on the back button', 'third 0:back, second 150:back', '✓-'],
])('the app ignores %s', (_, steps, result) => {
  expect(play(steps)).toBe(result)
})

test('a page that shows its result in place counts as a new one', () => {
  const isHeeded = (ms: number) => {
    vi.setSystemTime(start + ms)
    beginTouch({at: 5 * start + ms, x: 0, y: 0})
    return !isStray()
  }
  const changeContent = (ms: number) => {
    vi.setSystemTime(start + ms)
    app.content++
    app.tellContent()
  }
  bringToFront('redemption')
  expect(isHeeded(1000)).toBe(true)
  changeContent(1100)
  expect(isHeeded(1490)).toBe(false)
  expect(isHeeded(2500)).toBe(true)
  changeContent(4000)
  expect(isHeeded(4200)).toBe(false)
  expect(isHeeded(5000)).toBe(true)
})

test('the app ignores a touch that ends on another page than it began', () => {
  bringToFront('bills')
  beginTouch({at: start, x: 0, y: 0})
  bringToFront('checkout')
  expect(isStray()).toBe(true)
})

test('the app ignores an impatient tap also if it was too busy to handle the first one at once', () => {
  bringToFront('bills')
  vi.advanceTimersByTime(700)
  beginTouch({at: performance.now() - 700, x: 0, y: 0})
  bringToFront('checkout')
  vi.advanceTimersByTime(250)
  beginTouch({at: performance.now(), x: 0, y: 0})
  expect(isStray()).toBe(true)
})

test('the first touch after the phone has slept counts, although the clock of the touches stood still', async () => {
  bringToFront('wallet')
  beginTouch({at: start, x: 0, y: 0})
  await afterLifecycleChange.run('paused')
  vi.setSystemTime(start + 660_000)
  await afterLifecycleChange.run('resumed')
  bringToFront('PIN')
  beginTouch({at: start + 2000, x: 0, y: 0})
  expect(isStray()).toBe(false)
})
