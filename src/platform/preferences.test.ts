import {afterEach, expect, test, vi} from 'vitest'
import {preferences} from './preferences'
import {storedPreferences as stored} from './storage/storedPreferences'

afterEach(() => vi.restoreAllMocks())

test('what finds no room is known until the app is closed, and stored again once there is', async () => {
  await preferences.write('introFlag', 'false')
  const full = vi.spyOn(stored, 'write').mockRejectedValue(new Error('database or disk is full'))
  await preferences.write('introFlag', 'true')
  expect(await preferences.read('introFlag')).toBe('true')
  expect(await stored.read('introFlag')).toBe('false')
  full.mockRestore()
  await preferences.write('introFlag', 'later')
  expect([await preferences.read('introFlag'), await stored.read('introFlag')]).toEqual(['later', 'later'])
})

test('what can be neither read nor taken away fails towards nobody', async () => {
  await preferences.write('hasStations', 'yes')
  vi.spyOn(stored, 'remove').mockRejectedValue(new Error('forbidden'))
  await preferences.remove('hasStations')
  expect(await preferences.read('hasStations')).toBeNull()
  vi.spyOn(stored, 'read').mockRejectedValue(new Error('forbidden'))
  expect(await preferences.read('introFlag')).toBeNull()
})
