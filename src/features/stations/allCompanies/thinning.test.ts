/*
 * Checks which stations remain at each zoom level and whether a map view that crosses the date
 * line is understood.
 */
import {expect, test} from 'vitest'
import {isWithin} from '@/design/map/mapProps'
import type {MapStation} from './mapStations'
import {selectVisibleStations} from './thinning'

const station = (code: string, regionCode: string, communeCode: string, company = 'ORVEL') =>
  ({code, regionCode, communeCode, company}) as MapStation

/**
 * All numbered stations share region 13, with 1 and 2 in commune a and 3 to 5 in commune b.
 */
const stations = [
  station('shell', '13', 'a', 'SHELL'),
  ...['1', '2', '3', '4', '5'].map(code => station(code, '13', code < '3' ? 'a' : 'b')),
  station('north', '1', 'c'),
]

// 9.4 rounds to 9, giving four per region; 11 gives one per commune; 13.6 rounds to 14, which
// shows everything, other companies included.
test.each([
  [9.4, ['1', '2', '3', '4', 'north']],
  [11, ['1', '3', 'north']],
  [13.6, ['shell', '1', '2', '3', '4', '5', 'north']],
])('at zoom %d the map shows %j', (zoom, codes) => {
  expect(selectVisibleStations(stations, zoom).map(({code}) => code)).toEqual(codes)
})

test('a view across the date line has stations on both sides', () => {
  // West is greater than east here, so a simple range check would find no longitude inside.
  const bounds = {north: 10, south: -10, west: 170, east: -170}
  const at = (longitude: number) => isWithin(bounds, {latitude: 0, longitude} as MapStation)
  expect([175, -175, 0].map(at)).toEqual([true, true, false])
})
