import {expect, test, vi} from 'vitest'
import type {OwnPlace} from '@/design/map/OwnPlace'
import type {MapStation} from './mapStations'

vi.mock('@/features/store', () => ({isWithinRouteRadius: ({distance}: MapStation) => distance <= 3}))
const {reachOf} = await import('./OrderAhead')

const here = {latitude: -33.44, longitude: -70.65}
const store = (km: number) => ({latitude: here.latitude + km / 111.3, longitude: here.longitude}) as MapStation

test.each<[string, Partial<OwnPlace>, number]>([
  ['near', {isAllowed: true, found: here, whereabouts: 'found'}, 2],
  ['far', {isAllowed: true, found: here, whereabouts: 'found'}, 4],
  ['notFoundYet', {isAllowed: true, here, whereabouts: 'notFoundYet'}, 4],
  ['notFound', {isAllowed: true, here, whereabouts: 'foundEarlier'}, 4],
  ['notFound', {isAllowed: true, whereabouts: 'notToBeFound'}, 4],
  ['notAllowed', {isAllowed: false, here, whereabouts: 'notAllowed'}, 0],
  ['notAllowed', {isAllowed: undefined, whereabouts: 'notFoundYet'}, 0],
])('only who was found can be far from a store: %s for %j', (reach, place, km) =>
  expect(reachOf(store(km), place as OwnPlace)).toBe(reach),
)
