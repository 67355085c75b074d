import type {NimboPointDetail} from './pointsApi'

type Schedule = NimboPointDetail['horarios']

/**
 * Returns three lines for a week, with Monday's hours for all working days, or `undefined` when the hours are unknown.
 */
export function openingHours(schedule: Schedule): string[] | undefined {
  const days = schedule?.horarioAtencion
  if (!days?.length) return undefined
  const hours = (index: number) => {
    const day = days[index]
    if (index >= days.length) return 'Cerrado'
    return day ? `${day.startTime}-${day.endTime}` : '—'
  }
  return [`Lun - Vie ${hours(0)}`, `Sab ${hours(5)}`, `Dom ${hours(6)}`]
}

/** Returns the hour at which parcels are collected for the last time today. */
export const lastCarrierPickup = (schedule: Schedule, now = new Date()) =>
  schedule?.horarioCorte?.[(now.getDay() + 6) % 7]?.hour
