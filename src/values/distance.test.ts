import {expect, test} from 'vitest'
import {distanceKm, distanceMetres} from './distance'

const santiago = {latitude: -33.4378, longitude: -70.6504}

test('measures in kilometres and in metres', () => {
  const valparaiso = {latitude: -33.0458, longitude: -71.6197}
  expect(distanceKm(santiago, valparaiso)).toBeCloseTo(100.3, 0)
  expect(distanceMetres(santiago, {...santiago, latitude: -33.4368})).toBeCloseTo(111.3, 0)
})

test('the distance from a place to itself is zero', () => {
  // Without the clamp in `distanceKm`, rounding makes some of these `NaN`.
  for (let latitude = -56; latitude < -17; latitude += 0.0137) {
    expect(distanceKm({latitude, longitude: -70.65}, {latitude, longitude: -70.65})).toBeLessThan(0.001)
  }
})
