/*
 * Checks the distance limits, the store codes and the delivery event of `nearbyStations` on
 * stations built in memory. Limits are tried at or just beyond the edge, since a radius includes
 * its own edge. The delivery test counts calls of a mocked `tagFunnel`, so it needs that count to
 * start at zero.
 */
import {expect, test} from 'vitest'
import {tagFunnel} from '@/platform/analytics'
import {
  catalogueCodeForStore,
  hasDeliveryStation,
  joinStoreCodes,
  isWithinRouteRadius,
  stationsWithinStoreRadius,
  storesWithin200m,
  type StoreStation,
} from './nearbyStations'

const station = (distance: number, storeRadiusKm?: number, code?: number): StoreStation => ({
  services: [],
  stores: [{code, name: '', storeRadiusKm, routeRadiusKm: 3}],
  distance,
})
/**
 * At distance 0, so that it is the missing store, and not the distance, that keeps it out.
 */
const withoutStore: StoreStation = {services: ['992'], stores: [], distance: 0}

test.each([
  ['at its edge', station(1.5, 1.5), true],
  ['just beyond it', station(1.5001, 1.5), false],
  ['a store without a radius', station(0), false],
  ['a station without a store', withoutStore, false],
])('within the radius of a store: %s', (_, candidate, isNear) => {
  expect(stationsWithinStoreRadius([candidate])).toEqual(isNear ? [candidate] : [])
})

test('ordering ahead has a radius of its own, and so has the till', () => {
  // The store radius of 9 km would let 3.001 km pass; the fixed route radius of 3 km doesn't.
  expect([station(3.001, 9), station(2.999)].map(isWithinRouteRadius)).toEqual([false, true])
  expect(storesWithin200m([station(0.2), station(0.2001)])).toHaveLength(1)
})

test('a station without a code is an empty entry in the list of codes', () => {
  expect(joinStoreCodes([station(0, 0, 12), withoutStore, station(0)])).toBe('12,,')
})

// The last digit is the remainder by 9, with 9 in place of 0: 5010 leaves 6, 5013 leaves 0 and so
// gets 9, and 501123 leaves 3.
test.each([
  [undefined, '50106'],
  [3, '50139'],
  [123, '5011233'],
])('store %s is started as %s', (code, catalogueCode) => {
  expect(catalogueCodeForStore(code)).toBe(catalogueCode)
})

test('a delivery is reported each time that it is offered, and only then', () => {
  expect(hasDeliveryStation([station(0, 1)])).toBe(false)
  expect(tagFunnel).not.toHaveBeenCalled()
  expect([hasDeliveryStation([withoutStore]), hasDeliveryStation([withoutStore])]).toEqual([true, true])
  expect(tagFunnel).toHaveBeenCalledTimes(2)
})
