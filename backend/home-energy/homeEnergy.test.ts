import {expect, test} from 'vitest'
import {readFieldError, readSiteRecord, toSite} from '../../src/features/home-energy/siteRecords'
import {list} from '../../src/values/records'
import {runBackend} from '../test/backend'

const backend = runBackend()

test('a home is registered by the code on its device, and only once', async () => {
  const bruno = await backend.phone().signIn({phone: 56922222222})
  const register = (code: string) => bruno.call('POST', 'energy', 'location-codes/execute', {code})
  const refusals = await Promise.all(['F99999999', 'F10000001', 'F10000003'].map(register))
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
