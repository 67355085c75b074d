/*
 * Simulates a day of sun, use and battery in steps of five minutes from midnight to the given
 * time. Each step's power depends on the charge left by the one before, so the steps must run in
 * order. The same time of day gives the same readings.
 */
import {dateTime} from '../server/dates'

/** Kilowatts. Negative: from the panels, out of the battery, or into the grid. */
interface Power {
  solar: number
  house: number
  grid: number
  battery: number
}

const step = 1 / 12
const battery = {capacity: 9.6, reserve: 1, fastest: 2.5}

/** Returns the readings of a home's devices since midnight. */
export function measure(at: number, hasBattery: boolean) {
  const [hours, minutes] = dateTime(at).slice(11).split(':').map(Number) as [number, number]
  const end = hours + minutes / 60
  let charge = battery.capacity / 2
  let power = powerAt(0, charge, hasBattery)
  const energy = {solar: 0, house: 0, imported: 0, exported: 0}
  for (let hour = 0; hour <= end; hour += step) {
    power = powerAt(hour, charge, hasBattery)
    charge += power.battery * step
    // Solar power is negative, so subtracting it makes the energy count up.
    energy.solar -= power.solar * step
    energy.house += power.house * step
    energy.imported += Math.max(0, power.grid) * step
    energy.exported += Math.max(0, -power.grid) * step
  }
  return {power, energy, charge: (100 * charge) / battery.capacity}
}

function powerAt(hour: number, charge: number, hasBattery: boolean): Power {
  // Zero outside these hours; a negative sine raised to 1.4 would be NaN.
  const made = hour > 7 && hour < 20 ? 4.2 * Math.sin(((hour - 7) / 13) * Math.PI) ** 1.4 : 0
  const used = 0.35 + peak(hour, 7.5, 1.1) + peak(hour, 13.5, 0.8) + peak(hour, 20.5, 1.9)
  // The most power that one step can take without overfilling the battery; `stored` likewise keeps
  // the reserve.
  const room = hasBattery ? (battery.capacity - charge) / step : 0
  const stored = hasBattery ? Math.max(0, charge - battery.reserve) / step : 0
  // At 13:30 the panels make 4.2 and the house uses 1.15. Of the 3.05 left, a battery with room
  // takes 2.5, and 0.55 goes to the grid.
  const flow = Math.max(-battery.fastest, -stored, Math.min(battery.fastest, room, made - used))
  return {solar: watts(-made), house: watts(used), battery: watts(flow), grid: watts(used + flow - made)}
}

/** Rounds to the watt. `|| 0` turns -0 into 0. */
const watts = (kilowatts: number) => Math.round(kilowatts * 1000) / 1000 || 0

const peak = (hour: number, at: number, height: number) => height * Math.exp(-((hour - at) ** 2) / 1.6)
