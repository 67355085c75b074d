import {expect, test, vi} from 'vitest'
import {canOpenLink} from '@/platform/pages/installedApps'
import {findDirectionsApps} from './directionsApps'

vi.mock('@/platform/pages/installedApps', () => ({canOpenLink: vi.fn(async () => true)}))

const trip = {
  from: {latitude: -33, longitude: -70.650429},
  to: {latitude: -33.45, longitude: -70.66},
  destination: 'AV. MATTA & PORTUGAL #10, SANTIAGO',
}

test('special characters of an address are preserved in every link', async () => {
  const links = Object.fromEntries((await findDirectionsApps()).map(({name, link}) => [name, link(trip)]))
  expect(links.Waze).toBe('waze://?ll=-33.45,-70.66&navigate=yes')
  expect(links.Uber).toBe(
    'uber://?action=setPickup&pickup[latitude]=-33.0&pickup[longitude]=-70.650429' +
      '&dropoff[latitude]=-33.45&dropoff[longitude]=-70.66&product_id=a1111c8c-c720-46c3-8534-2fcdd730040d',
  )
  expect(Object.fromEntries(new URL(links['Google Maps']!).searchParams)).toEqual({
    api: '1',
    origin: '-33.0,-70.650429',
    destination: trip.destination,
    directionsmode: 'driving',
  })
  expect(JSON.parse(new URL(links.Cabify!).searchParams.get('json')!)).toEqual({
    stops: [{loc: trip.from}, {loc: {...trip.to, name: trip.destination}}],
  })
})

test('only installed apps are offered', async () => {
  vi.mocked(canOpenLink).mockImplementation(async link => /^(https|waze)/.test(link))
  expect((await findDirectionsApps()).map(({name}) => name)).toEqual(['Waze', 'Google Maps'])
})
