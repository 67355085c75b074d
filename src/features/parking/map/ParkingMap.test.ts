/*
 * Checks that a search finds a car park despite full stops, apostrophes, brackets or a degree sign
 * in its name or address.
 */
import {expect, test} from 'vitest'
import {parkingMap, type CarPark} from './ParkingMap'

test.each(['Av Libertador', 'O’Higgins N 949', 'mall centro'])(
  'a car park is found by "%s", although its field drops signs that the address has',
  typed => {
    const map = parkingMap()
    map.known.set([{name: 'Mall (Centro)', address: "Av. Libertador B. O'Higgins N° 949"} as CarPark])
    expect(map.find(typed)).toHaveLength(1)
  },
)
