/*
 * Checks how device readings become power, day totals, an animation name and display text. The
 * functions are pure, so each case needs only its input.
 */
import {expect, test} from 'vitest'
import {currentFlowsFrom, dayTotalsFrom, flowAnimationFor, formatReading, readLocationReadings} from './readings'

// The second panel with -9 is ignored. `HOUSE` and `GRID` are absent and read as empty lists,
// which gives `null` for power but 0 for energy.
test('the first device of each kind counts; without a device the power is unknown and the total is 0', () => {
  const readings = readLocationReadings({
    SOLAR_PANELS: [{power_active: -2, energy_from_source: 7}, {power_active: -9}],
    BATTERY: [{power_active: -1.25, meta_state_of_charge: 80}],
  })
  expect(currentFlowsFrom(readings)).toEqual({
    solar: -2,
    house: null,
    grid: null,
    battery: -1.25,
    batteryStateOfCharge: 80,
  })
  expect(dayTotalsFrom(readings)).toMatchObject({solarGeneration: 7, houseConsumption: 0})
})

// In the sixth row the panels deliver, so numbering starts at 4, and the negative grid value adds
// 2, which gives 6.
test.each([
  [0, 1, 1, -1, '1'],
  [0, 1, 0, -1, '2'],
  [0, 1, -1, null, '3'],
  [-2, 1, 1, 0, '4'],
  [-2, 1, 0, null, '5'],
  [-2.1, 1.4, -0.7, 1, '6'],
  [0, 1.2, 0, 0, ''],
  [0, 1.2, 2, null, ''],
  [0, 0, 0, 0, ''],
  [-2, null, 1, 1, ''],
  [1, 1, 1, -1, ''],
])('the animation for panels %s, house %s, grid %s and battery %s', (solar, house, grid, battery, picture) => {
  const name = flowAnimationFor({solar, house, grid, battery, batteryStateOfCharge: null})
  // For an empty `picture`, `&&` makes the expected name empty too.
  expect(name).toBe(picture && `lib/assets/anim/flow-${picture}.json`)
})

test('readings are rounded to hundredths, and whole numbers have one decimal', () => {
  expect([-3.456, 1.2, 3, 0.125].map(formatReading)).toEqual(['3,46', '1,2', '3,0', '0,13'])
})
