import {expect, test, vi} from 'vitest'
import {requestCameraPermission} from '../media/camera'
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

test('the screen stays on at a pump whose code the camera has found long after the last touch, as Safari requires one', async () => {
  let isTouched = true
  let isKnown = false
  const requestInSafari = async () => {
    isKnown ||= isTouched
    if (!isKnown) throw new DOMException('Permission was denied', 'NotAllowedError')
    return request()
  }
  const getUserMedia = () => new Promise(() => {})
  vi.stubGlobal('navigator', {wakeLock: {request: requestInSafari}, mediaDevices: {getUserMedia}})
  void requestCameraPermission()
  isTouched = false
  const release = keepScreenOn()
  await expect.poll(isOn).toBe(true)
  release()
  await expect.poll(isOn).toBe(false)
})
