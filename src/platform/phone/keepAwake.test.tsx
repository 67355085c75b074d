import {expect, test, vi} from 'vitest'
import {keepScreenOn} from './keepAwake'

const locks: {isOn: boolean}[] = []
const isOn = () => locks.some(({isOn}) => isOn)
/** The browser responds to each request at once. */
const settle = () => vi.advanceTimersByTimeAsync(0)

async function request() {
  const lock = {isOn: true, release: () => (lock.isOn = false)}
  locks.push(lock)
  return lock
}

function turn(visibility: DocumentVisibilityState) {
  Object.defineProperty(document, 'visibilityState', {value: visibility, configurable: true})
  // Browsers release all locks of a hidden page.
  if (visibility === 'hidden') for (const lock of locks) lock.isOn = false
  document.dispatchEvent(new Event('visibilitychange'))
}

test('the screen stays on after the user was in another app, until it is no longer needed', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', {wakeLock: {request}})
  const release = keepScreenOn()
  await settle()
  turn('hidden')
  turn('visible')
  await settle()
  expect(isOn()).toBe(true)
  release()
  await settle()
  expect(isOn()).toBe(false)
  turn('hidden')
  turn('visible')
  await settle()
  expect(isOn()).toBe(false)
  vi.useRealTimers()
})
