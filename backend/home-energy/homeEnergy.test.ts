/*
 * Runs the app's home energy code against the backend. The first test sends its calls directly and
 * reads the answers with the app's own readers. The second replaces the app's network client, to
 * check that a change is recognised even when its answer never arrives.
 */
import {expect, test, vi} from 'vitest'
import {nameHome, registerHome} from '@/features/home-energy/homeChanges'
import {homeEnergy} from '@/features/home-energy/HomeEnergyStore'
import {readFieldError, readSiteRecord, toSite} from '@/features/home-energy/siteRecords'
import {signedJsonPost} from '@/network/apiClient'
import {list} from '@/values/records'
import {runBackend} from '../test/backend'

// Vitest moves this above the imports, so the app's modules get the replacement too.
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

const backend = runBackend()

test('a home is registered by the code on its device, and only once', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  const register = (code: string) => bruno.call('POST', 'energy', 'location-codes/execute', {code})
  const refusals = await Promise.all(['F99999999', 'F10000001', 'F10000003'].map(register))
  // `Promise.all` keeps the order of the codes: one unknown, one that the seeded user already has,
  // and one whose device isn't ready.
  expect(refusals.map(({body}) => list(readFieldError)(body.errors)[0]?.reason)).toEqual([
    'INVALID_CODE',
    'ALREADY_REGISTERED',
    'NOT_READY',
  ])
  const {data} = await register('F10000002')
  const homes = list(readSiteRecord)((await bruno.get('energy', 'locations', '{}')).data)
  expect(homes).toEqual([readSiteRecord(data)])
  expect(toSite(homes[0]!)).toMatchObject({address: 'Camino del Alba 98, Concón', isFavorite: false})
})

test('a home and its name count despite lost responses', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  // Changes do reach the backend, but the app sees only a failure with status 0. Reads get
  // through, so the app can learn the outcome only by reading the homes again.
  vi.mocked(signedJsonPost).mockImplementation(async ({method = 'POST'}, path, body) => {
    const isRead = method === 'GET'
    const {body: jsonResponse} = await (isRead
      ? bruno.get('energy', path, '{}')
      : bruno.call(method, 'energy', path, body))
    return (isRead ? {statusCode: 200, jsonResponse} : {hasError: true, statusCode: 0, jsonResponse: {}}) as never
  })
  expect(await registerHome('F10000002')).toMatchObject({data: {location: {id: 'hogar-F10000002'}}})
  expect(await nameHome('hogar-F10000002', 'Casa de playa')).toMatchObject({kind: 'answer'})
  expect(homeEnergy().currentLocation).toMatchObject({displayName: 'Casa de playa', isFavorite: true})
})
