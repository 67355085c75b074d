import {fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {launchURL} from '@/platform/launchURL'
import {position} from '@/platform/position'
import type {AnyStation} from '../data'
import {DirectionsButtons} from '../detail/DirectionsButtons'
import {OpenWithControl} from './OpenWithControl'

vi.mock('@/platform/launchURL', () => ({launchURL: vi.fn()}))

afterEach(() => {
  vi.useRealTimers()
  vi.mocked(launchURL).mockClear()
})

const place = {latitude: -33.45, longitude: -70.66}

test.each([
  ['on the page of a station', () => <DirectionsButtons station={{...place, address: 'Matta 10'} as AnyStation} />],
  ['on a map', () => <OpenWithControl {...place} destination="Matta 10" />],
])('directions %s do not wait for the position: Safari would block their page', async (_, Buttons) => {
  vi.stubGlobal('navigator', {permissions: {query: () => new Promise(() => {})}})
  render(<Buttons />)
  fireEvent.click(await screen.findByRole('button', {name: 'Google Maps'}))
  await expect.poll(() => vi.mocked(launchURL).mock.calls).toEqual([[expect.stringContaining('Matta%2010')]])
})

test('directions start at the present position, and after a drive not where the user was before', async () => {
  vi.useFakeTimers({toFake: ['Date']})
  const getCurrentPosition = vi.fn(find => find({coords: {latitude: -33, longitude: -70}}))
  const permissions = {query: async () => ({state: 'granted'})}
  vi.stubGlobal('navigator', {permissions, geolocation: {getCurrentPosition}})
  render(<DirectionsButtons station={{...place, address: 'Matta 10'} as AnyStation} />)
  await expect.poll(() => position.present).toBeTruthy()
  const origins = () => vi.mocked(launchURL).mock.calls.map(([link]) => /&origin=([^&]+)/.exec(link)?.[1])
  const googleMaps = screen.getByRole('button', {name: 'Google Maps'})
  fireEvent.click(googleMaps)
  await expect.poll(origins).toEqual(['-33.0,-70.0'])
  vi.setSystemTime(Date.now() + 5 * 60_000)
  fireEvent.click(googleMaps)
  await expect.poll(origins).toEqual(['-33.0,-70.0', undefined])
})
