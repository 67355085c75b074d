import {expect, test, vi} from 'vitest'
import {position} from './position.web'

class GeolocationPositionError {
  PERMISSION_DENIED = 1
  POSITION_UNAVAILABLE = 2
  constructor(readonly code = 3) {}
}

const settled = async <Value>(task: Promise<Value>) => {
  await vi.advanceTimersByTimeAsync(5000)
  return task
}

test('a browser prompts for the position only with `asks`, and a granted permission counts before the position is found', async () => {
  const browser = {state: 'prompt'}
  const getCurrentPosition = vi.fn((_found: unknown, fail: (error: object) => void, {timeout}: PositionOptions) => {
    browser.state = 'granted'
    // The search for the position takes longer than the time limit.
    if (timeout) fail(new GeolocationPositionError())
  })
  vi.stubGlobal('GeolocationPositionError', GeolocationPositionError)
  vi.stubGlobal('navigator', {permissions: {query: async () => browser}, geolocation: {getCurrentPosition}})

  expect(await position.isAllowed()).toBe(false)
  expect(getCurrentPosition).not.toHaveBeenCalled()
  expect(await position.isAllowed({asks: true})).toBe(true)
  expect(getCurrentPosition).toHaveBeenCalledTimes(1)

  // The user had only allowed it for a while.
  browser.state = 'prompt'
  expect(await position.isAllowed()).toBe(false)
})

test('where the permission status stays "prompt", the last search shows what the user has answered', async () => {
  vi.useFakeTimers()
  const user = {allows: true, answersAfterMs: 2000}
  const getCurrentPosition = (find: (found: object) => void, fail: (error: object) => void) =>
    setTimeout(() => (user.allows ? find({coords: {}}) : fail(new GeolocationPositionError(1))), user.answersAfterMs)
  vi.stubGlobal('GeolocationPositionError', GeolocationPositionError)
  vi.stubGlobal('navigator', {permissions: {query: async () => ({state: 'prompt'})}, geolocation: {getCurrentPosition}})

  expect(await settled(position.request())).toBe('granted')
  expect(await position.permission()).toBe('granted')
  user.allows = false
  expect(await settled(position.request())).toBe('denied')
  expect(await position.permission()).toBe('denied')
  // From then on the browser refuses by itself.
  user.answersAfterMs = 5
  expect(await settled(position.request())).toBe('permanentlyDenied')
  vi.useRealTimers()
})
