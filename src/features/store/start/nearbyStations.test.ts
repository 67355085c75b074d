import {expect, test, vi} from 'vitest'
import {tagFunnel} from '../../../platform/analytics'
import {
  hasDeliveryStation,
  joinStoreCodes,
  stationsWithinRouteRadius,
  stationsWithinStoreRadius,
  type StoreStation,
} from './nearbyStations'

vi.mock('../../../platform/analytics', () => ({tagFunnel: vi.fn()}))

const station = (metres: number | undefined, storeRadiusKm: string, code?: number): StoreStation => ({
  services: [],
  stores: [{code, name: '', storeRadiusKm, routeRadiusKm: '3'}],
  metres,
})
const withoutStore: StoreStation = {services: ['992'], stores: [], metres: 0}

test.each([
  ['at its edge', station(1500, '1.5'), true],
  ['just beyond it', station(1500.1, '1.5'), false],
  ['a station of unknown distance', station(undefined, '1.5'), true],
  ['an empty radius', station(0, ''), false],
  ['a radius that is no number', station(0, 'abc'), false],
  ['a station without a store', withoutStore, false],
])('within the radius of a store: %s', (_, candidate, isNear) => {
  expect(stationsWithinStoreRadius([candidate])).toEqual(isNear ? [candidate] : [])
})

test('ordering ahead has a radius of its own', () => {
  expect(stationsWithinRouteRadius([station(3001, '9'), station(2999, '')])).toHaveLength(1)
})

test('stations without a code leave their place empty', () => {
  expect(joinStoreCodes([station(0, '', 12), withoutStore, station(0, '')])).toBe('12,,')
})

test('a delivery is reported each time that it is offered, and only then', () => {
  expect(hasDeliveryStation([station(0, '1')])).toBe(false)
  expect(tagFunnel).not.toHaveBeenCalled()
  expect([hasDeliveryStation([withoutStore]), hasDeliveryStation([withoutStore])]).toEqual([true, true])
  expect(tagFunnel).toHaveBeenCalledTimes(2)
})
