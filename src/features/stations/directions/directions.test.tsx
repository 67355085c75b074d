import {fireEvent, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {launchURL} from '@/platform/launchURL'
import type {AnyStation} from '../data'
import {DirectionsButtons} from '../detail/DirectionsButtons'
import {OpenWithControl} from './OpenWithControl'

vi.mock('@/platform/launchURL', () => ({launchURL: vi.fn()}))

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
