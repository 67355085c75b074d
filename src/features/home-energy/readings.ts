import {decimalText} from '@/values/thousands'
import {or, real, record, strictList, type Read} from '@/values/records'

/** Reads one device: power in kW, energy in kWh. The app only uses the first device of each kind. */
const readReading = record({
  power_active: or(real, null),
  energy_from_source: or(real, null),
  energy_to_source: or(real, null),
  meta_state_of_charge: or(real, null),
})

/** A missing list means that the home has no such device. */
const readDevices = or(strictList(readReading), [])

export const readLocationReadings = record({
  SOLAR_PANELS: readDevices,
  HOUSE: readDevices,
  GRID: readDevices,
  BATTERY: readDevices,
})

type LocationReadings = Read<typeof readLocationReadings>

/** Present power in kW. A negative value means power from the panels, out of the battery, or into the grid. */
export type CurrentFlows = ReturnType<typeof currentFlowsFrom>

export function currentFlowsFrom({SOLAR_PANELS, HOUSE, GRID, BATTERY}: LocationReadings) {
  const [battery] = BATTERY
  return {
    solar: SOLAR_PANELS[0]?.power_active ?? null,
    house: HOUSE[0]?.power_active ?? null,
    grid: GRID[0]?.power_active ?? null,
    battery: battery?.power_active ?? null,
    batteryStateOfCharge: battery?.meta_state_of_charge ?? null,
  }
}

export type DayTotals = ReturnType<typeof dayTotalsFrom>

export function dayTotalsFrom({SOLAR_PANELS, HOUSE, GRID}: LocationReadings) {
  return {
    solarGeneration: SOLAR_PANELS[0]?.energy_from_source ?? 0,
    houseConsumption: HOUSE[0]?.energy_to_source ?? 0,
    gridImport: GRID[0]?.energy_from_source ?? 0,
    gridExport: GRID[0]?.energy_to_source ?? 0,
  }
}

/** Returns the animation of the energy flows, or an empty text where none fits. */
export function flowAnimationFor({solar, house, grid, battery}: CurrentFlows): string {
  if (solar === null || house === null || grid === null || house <= 0 || solar > 0) return ''
  const toGrid = grid < 0
  const isFromBattery = (battery ?? 0) < 0
  if (solar === 0 && !toGrid && !isFromBattery) return ''
  const first = solar === 0 ? 1 : 4
  const picture = first + (grid > 0 ? 0 : toGrid ? 2 : 1)
  return `lib/assets/anim/flow-${picture}.json`
}

/** Returns "3,46", and "3,0" for a whole number. */
export const formatReading = (value: number) => decimalText(Math.abs(value), 2, 1)
