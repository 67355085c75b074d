/*
 * Checks that figures left over from before a failed update are shown with their time, and with
 * the date if they are not from today.
 */
import {render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {getCurrentDayData, type DayData} from '../homeEnergyApi'
import {homeEnergy} from '../HomeEnergyStore'
import {EnergyPicture} from './EnergyPicture'

vi.mock('../homeEnergyApi', () => ({getCurrentDayData: vi.fn(), getLocations: vi.fn()}))

// Months count from 0, so 4 is May. With the clock at noon, 9:05 falls on the same day and 23:10
// on the day before.
beforeEach(() => void vi.useFakeTimers({now: new Date(2026, 4, 3, 12)}))
afterEach(() => void vi.useRealTimers())

test.each([
  ['of this morning', new Date(2026, 4, 3, 9, 5), 'Última actualización: 9:05 a. m.'],
  ['of last night', new Date(2026, 4, 2, 23, 10), 'Última actualización: 2 may, 11:10 p. m.'],
])('after a failed update, figures %s are shown with their time', async (_, time, text) => {
  vi.mocked(getCurrentDayData).mockResolvedValue({kind: 'lost'})
  const {figures} = homeEnergy()
  // The failing load that follows keeps these figures and their time, and only adds the failure.
  figures.set({flows: {solar: 0}} as DayData, time)
  await figures.load()
  render(<EnergyPicture />)
  expect(screen.getByText(text)).toBeTruthy()
  expect(screen.getByText(/No se puede establecer conexión/)).toBeTruthy()
})
