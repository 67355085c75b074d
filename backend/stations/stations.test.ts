/*
 * Runs the app's station catalogue against the real back end in one process. The network call is
 * replaced by a direct call to a signed-in customer, and the app's database by one in memory. A
 * test calls `as` first, then `initDBs`, and only then reads stations.
 */
import {expect, test, vi} from 'vitest'
import {signedJsonPost} from '@/network/apiClient'
import {memoryDatabase} from '@test/database'
import {runBackend} from '../test/backend'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))
vi.mock('@/platform/storage/database', () => ({
  openDatabase: async () => memoryDatabase(),
  leaveDatabase: async () => {},
}))

/**
 * Loaded with `import()` after the mocks are declared, so the catalogue receives them instead of
 * the real network and storage.
 */
const stations = await import('@/features/stations/data/catalogue')
const backend = runBackend()
const from = {latitude: -33.4292, longitude: -70.6201}
const charging = {world: {code: 3, name: 'Ambrel', businessCodes: [3]}, from, connectorTypes: []}

/** Connects the app's own client to the back end as this user. */
async function as(phone: number) {
  const customer = await backend.phone().signIn({phone})
  // Replaces the previous implementation, so requests go out as the user of the latest `as` call.
  vi.mocked(signedJsonPost).mockImplementation(async ({method = 'POST'}, path, body) => {
    const {status, body: jsonResponse} = await customer.call(method, 'map', path, body)
    return {hasError: false, statusCode: status, jsonResponse}
  })
  return customer
}

/**
 * Text makes two moments comparable, whichever field of a charger changed.
 */
const statesOf = async () => JSON.stringify((await stations.getElectroStations(charging)).map(({chargers}) => chargers))

test('the app can read the whole catalogue, and chargers change over time', async () => {
  const customer = await as(56911111111)
  expect(await stations.initDBs()).toBe('changed')
  expect(await stations.getWorlds()).toHaveLength(3)
  expect(await stations.countFavorites(1)).toBe(3)
  const before = await statesOf()
  await customer.local('clock', {forward: 3 * 3600})
  await stations.refreshChargerStates()
  expect(await statesOf()).not.toBe(before)
})

test('a favourite is stored; unknown chargers are refused', async () => {
  await as(56944444444)
  await stations.initDBs()
  expect(await stations.setStationFavorite(60001, true)).toBe('saved')
  // With the personal data forgotten, the count of 1 has to come from the back end.
  await stations.forgetPersonalData()
  await stations.initDBs()
  expect(await stations.countFavorites(1)).toBe(1)
  expect(await stations.fetchChargers(60001, ['nobody'])).toMatchObject({kind: 'refused', details: {exitCode: 'U422'}})
})
