/*
 * Checks how `reachOf` turns permission, location status and distance into a reach. A place
 * without `found` must never give "near" or "far", even if it has an earlier `here`.
 */
import {expect, test, vi} from 'vitest'
import type {UserLocation} from '@/design/map/UserLocation'
import type {MapStation} from './mapStations'

// Fixes the radius at 3 km. Stores below carry no distance, so "near" also proves that `reachOf`
// measured it.
vi.mock('@/features/store', () => ({isWithinRouteRadius: ({distance}: MapStation) => distance <= 3}))
const {reachOf} = await import('./OrderAhead')

const here = {latitude: -33.44, longitude: -70.65}
/**
 * Lies due north of the user: 4 km is about 0.036 degrees.
 */
const store = (km: number) => ({latitude: here.latitude + km / 111.3, longitude: here.longitude}) as MapStation

test.each<[string, Partial<UserLocation>, number]>([
  ['near', {isAllowed: true, found: here, locationStatus: 'found'}, 2],
  ['far', {isAllowed: true, found: here, locationStatus: 'found'}, 4],
  ['notFoundYet', {isAllowed: true, here, locationStatus: 'notFoundYet'}, 4],
  ['notFound', {isAllowed: true, here, locationStatus: 'foundEarlier'}, 4],
  ['notFound', {isAllowed: true, locationStatus: 'notToBeFound'}, 4],
  ['notAllowed', {isAllowed: false, here, locationStatus: 'notAllowed'}, 0],
  ['notAllowed', {isAllowed: undefined, locationStatus: 'notFoundYet'}, 0],
])('a user is far from a store only with a known location: %s for %j', (reach, place, km) =>
  expect(reachOf(store(km), place as UserLocation)).toBe(reach),
)
