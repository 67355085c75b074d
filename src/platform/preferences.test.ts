import {afterEach, expect, test, vi} from 'vitest'
import {preferences} from './preferences'
import {storedPreferences as stored} from './storage/storedPreferences'

afterEach(() => vi.restoreAllMocks())

test('a preference that could not be stored is kept in memory, and stored when there is room again', async () => {
  await preferences.write('introFlag', 'false')
  const full = vi.spyOn(stored, 'write').mockRejectedValue(new Error('database or disk is full'))
  await preferences.write('introFlag', 'true')
  expect(await preferences.read('introFlag')).toBe('true')
  expect(await stored.read('introFlag')).toBe('false')
  full.mockRestore()
  await preferences.write('introFlag', 'later')
  expect([await preferences.read('introFlag'), await stored.read('introFlag')]).toEqual(['later', 'later'])
})

test('a preference that can be neither read nor removed does not throw', async () => {
  await preferences.write('hasStations', 'yes')
  vi.spyOn(stored, 'remove').mockRejectedValue(new Error('forbidden'))
  await preferences.remove('hasStations')
  expect(await preferences.read('hasStations')).toBeNull()
  vi.spyOn(stored, 'read').mockRejectedValue(new Error('forbidden'))
  expect(await preferences.read('introFlag')).toBeNull()
})
