import {expect, test, vi} from 'vitest'
import {position} from './position.web'

class GeolocationPositionError {
  static PERMISSION_DENIED = 1
  static POSITION_UNAVAILABLE = 2
  code = 3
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
})
