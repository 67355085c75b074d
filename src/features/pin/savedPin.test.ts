import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {DeviceBloc, type DeviceData} from '../../platform/device'
import {afterLifecycleChange} from '../../session/lifecycle'
import {dropUser} from '../../session/perUser'
import {afterPinExpired, getPinSavedLocally, savePinLocally} from './savedPin'

const second = 1000
const tenMinutes = 600 * second

beforeEach(async () => {
  DeviceBloc.deviceData = {idEquipo: 'phone'} as DeviceData
  vi.useFakeTimers()
  await savePinLocally('271828')
})

afterEach(() => {
  dropUser()
  DeviceBloc.deviceData = undefined
  vi.useRealTimers()
})

test('a PIN serves for ten minutes, also where no timer runs', async () => {
  vi.setSystemTime(Date.now() + tenMinutes - second)
  expect(await getPinSavedLocally()).toBe('271828')
  vi.setSystemTime(Date.now() + second)
  expect(await getPinSavedLocally()).toBeUndefined()
})

test('after ten minutes only who has the app in their hand is asked again', async () => {
  const ask = vi.fn()
  const stop = afterPinExpired.add(ask)
  await vi.advanceTimersByTimeAsync(tenMinutes - second)
  await savePinLocally('271828')
  await vi.advanceTimersByTimeAsync(tenMinutes - second)
  expect(ask).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(second)
  expect(ask).toHaveBeenCalledOnce()

  await savePinLocally('271828')
  await afterLifecycleChange.run('paused')
  await vi.advanceTimersByTimeAsync(tenMinutes)
  expect(ask).toHaveBeenCalledOnce()
  expect(await getPinSavedLocally()).toBeUndefined()
  stop()
})
