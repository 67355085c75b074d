/*
 * Checks when a saved PIN stops being returned and when the user is asked for it again. Each test
 * starts with the PIN 271828 saved under fake timers. `setSystemTime` moves the clock without
 * firing timers, so those tests exercise the check made on reading. `advanceTimersByTimeAsync`
 * moves the clock and fires the timers, which exercises the expiry timer.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {DeviceBloc, type DeviceData} from '@/platform/device'
import {preferences} from '@/platform/preferences'
import {removeBiometricsPreference, saveBiometricsPreference} from '@/session/keys/biometricPreference'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {secureDatabase} from '@/platform/storage/secureDatabase'
import {storedPreferences} from '@/platform/storage/storedPreferences'
import {dropUser} from '@/session/perUser'
import {afterPinExpired, getBiometricPin, getPinSavedLocally, hasSavedPin, savePinLocally} from './savedPin'

// This promise never settles, so `hasSavedPin` would hang if it waited for the identity check
// before it looks for an expired PIN.
vi.mock('@/session/keys/walletSession', () => ({settleIdentityCheck: () => new Promise(() => {})}))

const second = 1000
const tenMinutes = 600 * second

beforeEach(async () => {
  DeviceBloc.deviceData = {idEquipo: 'phone'} as DeviceData
  // Has to come before the PIN is saved, so that its time stamp and its expiry timer both use the
  // fake clock.
  vi.useFakeTimers()
  await savePinLocally('271828')
})

afterEach(() => {
  dropUser()
  DeviceBloc.deviceData = undefined
  vi.useRealTimers()
})

test('a stored PIN is valid for ten minutes, also when no timer runs', async () => {
  // After 599 seconds the PIN is still valid; one second more makes 600, which is no longer below
  // the limit.
  vi.setSystemTime(Date.now() + tenMinutes - second)
  expect(await getPinSavedLocally()).toBe('271828')
  vi.setSystemTime(Date.now() + second)
  expect(await getPinSavedLocally()).toBeUndefined()
})

test('a balance is hidden as soon as the PIN has expired, even if an identity check has no response', async () => {
  vi.setSystemTime(Date.now() + tenMinutes)
  expect(await hasSavedPin()).toBe(false)
})

test('a PIN also expires on a phone with full storage', async () => {
  const isFull = new Error('database or disk is full')
  // Saving has to succeed although both stores reject. The new time must count as well: with the
  // old one, already 600 seconds back, the second PIN would be dropped at once.
  const writings = [secureDatabase, storedPreferences].map(store => vi.spyOn(store, 'write').mockRejectedValue(isFull))
  vi.setSystemTime(Date.now() + tenMinutes)
  await savePinLocally('314159')
  expect(await getPinSavedLocally()).toBe('314159')
  vi.setSystemTime(Date.now() + tenMinutes)
  expect(await getPinSavedLocally()).toBeUndefined()
  for (const writing of writings) writing.mockRestore()
})

// The first case gives an elapsed time of -1000 ms and the second gives `NaN`; neither passes
// `elapsed >= 0`.
test.each([
  ['the clock was set back', () => vi.setSystemTime(Date.now() - second)],
  ['it is unknown when it was typed', () => preferences.remove('kLastTimeWhenPinWasRequested')],
])('a stored PIN is no longer valid when %s', async (_, happen) => {
  await happen()
  expect(await getPinSavedLocally()).toBeUndefined()
})

test.each([
  [true, '271828'],
  [false, undefined],
])(
  'with fingerprint or face unlock set to %s, the PIN that it returns after ten minutes is %s',
  async (isOn, released) => {
    await saveBiometricsPreference(isOn)
    vi.setSystemTime(Date.now() + tenMinutes)
    expect(await getPinSavedLocally()).toBeUndefined()
    expect(await getBiometricPin()).toBe(released)
    await removeBiometricsPreference()
  },
)

test('after ten minutes the user is only asked again while the app is in the foreground', async () => {
  const ask = vi.fn()
  const stop = afterPinExpired.add(ask)
  await vi.advanceTimersByTimeAsync(tenMinutes - second)
  await savePinLocally('271828')
  // 1198 seconds have passed since the first save, but 599 since the second, which restarted the
  // timer.
  await vi.advanceTimersByTimeAsync(tenMinutes - second)
  expect(ask).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(second)
  expect(ask).toHaveBeenCalledOnce()

  await savePinLocally('271828')
  // While paused, the timer still deletes the PIN but doesn't run the hook, so the count stays at
  // one.
  await afterLifecycleChange.run('paused')
  await vi.advanceTimersByTimeAsync(tenMinutes)
  expect(ask).toHaveBeenCalledOnce()
  expect(await getPinSavedLocally()).toBeUndefined()
  stop()
})
