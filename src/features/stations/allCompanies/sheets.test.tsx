/*
 * Opens the fuel station card through openFuelStationCard and reads the rendered text, to check
 * how a price entry that lacks its product or its price appears.
 */
import {act, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {displayText} from '@/values/records'
import type {MapBloc} from './MapBloc'
import type {MapStation} from './mapStations'
import {openFuelStationCard} from './sheets'

vi.mock('@/network/compressedPayload', () => ({}))

const options = {services: [], fuels: [], stores: [], products: [], types: []}
/**
 * Price 0 and an undefined distance keep both out of the card's head, so '$1.289' occurs once and
 * getByText finds a single match.
 */
const bloc = {priceOf: () => 0, options, fuelName: 'Gas 93', place: {kmTo: () => undefined}} as unknown as MapBloc

test('a fuel without a name shows its price, and one without a price its name', async () => {
  showPage()
  const station = {
    address: displayText('Av. Matta 10'),
    commune: displayText(''),
    prices: [{price: 1289}, {product: 'Kerosene'}],
    services: [],
  } as unknown as MapStation
  await act(async () => void openFuelStationCard(station, bloc))
  // The expected text spans several nested elements, so the price only serves to find the dialog
  // around it.
  const chips = screen.getByText('$1.289').closest('[role=dialog]')!
  expect(chips.textContent).toContain('Productos$1.289Kerosene   -')
})
