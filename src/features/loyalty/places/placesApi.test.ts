/*
 * Pins that the last code with a brand decides, and 'orvel' otherwise.
 */
import {expect, test} from 'vitest'
import {brandOf} from './placesApi'

test.each([
  [['1', '2'], 'lumba'],
  [['2', '50'], 'tindra'],
  [['3', '67'], 'orvel'],
  [[], 'orvel'],
])('a place with the services %j is marked as %s', (services, brand) => expect(brandOf(services)).toBe(brand))
