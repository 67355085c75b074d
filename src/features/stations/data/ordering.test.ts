/*
 * Checks how connector states are condensed into one summary per station, and how stations are
 * ordered by that summary or by price. The stations are partial objects with little more than the
 * fields that sorting reads, and their distance or code also identifies them in the expected
 * order.
 */
import {expect, test} from 'vitest'
import {sortElectroStations, sortByProductPrice, summarizeAvailability} from './ordering'
import type {Charger, ElectroStationRecord, FuelStationRecord, StationSchedule} from './stationRecords'
import type {MapConnectorStatus} from '@/values/enumerations'

/**
 * The first connector is a `ccs2` and the others are `chademo`, so a filter on `ccs2` sees only
 * the first status.
 */
const charger = (...statuses: MapConnectorStatus[]): Charger => ({
  chargerId: 'C1',
  connectors: statuses.map((status, index) => ({type: index ? 'chademo' : 'ccs2', price: 299, status})),
})
/**
 * These ids are positions in the list of connector types, counted from 1.
 */
const ccs2 = 1
const type2 = 6

test.each<[string, Charger[], number[], ReturnType<typeof summarizeAvailability>]>([
  ['a free one counts most', [charger('inUse', 'inUse'), charger('available')], [], {status: 'available', count: 1}],
  ['only wanted types count', [charger('inUse', 'available')], [ccs2], {status: 'inUse', count: 1}],
  ['nobody can use any', [charger('unavailable', 'unavailable')], [], {status: 'unavailable', count: 2}],
  ['no such type', [charger('available')], [type2], undefined],
  ['a state that nobody knows', [charger('unknown')], [], undefined],
])('the summary of a station: %s', (_, chargers, types, expected) => {
  expect(summarizeAvailability(chargers, types)).toEqual(expected)
})

test('free chargers come first, then those in use, closed, and out of order', () => {
  const always: StationSchedule = {fullTime: true, openingHours: []}
  // One day without times makes the schedule known but never open, so the result does not depend
  // on when the test runs.
  const closed = {fullTime: false, openingHours: [{day: 'Lunes', opening: '', closing: ''}]}
  const station = (distance: number, status?: MapConnectorStatus, schedule = always) => {
    const shown: Partial<ElectroStationRecord> = {
      distance,
      availability: status && {status, count: 1},
      schedule,
    }
    return shown as ElectroStationRecord
  }
  const stations = [
    station(1),
    station(2, 'unavailable'),
    station(3, 'available', closed),
    station(4, 'inUse'),
    station(6, 'available'),
    station(5, 'available'),
  ]
  // Station 3 has a free connector but is closed, so it follows station 4, which is in use.
  // Station 1 is the nearest, yet comes last because it has no availability. Stations 6 and 5 tie
  // and are ordered by distance.
  expect(sortElectroStations(stations).map(({distance}) => distance)).toEqual([5, 6, 4, 3, 2, 1])
})

test('the cheapest comes first, and stations without a price last, in their order', () => {
  const station = (pinCode: number, ...productPrices: number[]) => ({pinCode, productPrices}) as FuelStationRecord
  const sorted = sortByProductPrice([station(1), station(2, 1300), station(3, 0), station(4, 1200)])
  // Stations 1 and 3 show that a missing price and a price of 0 are treated alike.
  expect(sorted.map(({pinCode}) => pinCode)).toEqual([4, 2, 1, 3])
})
