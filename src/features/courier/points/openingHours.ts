import type {NimboPointDetail} from './pointsApi'

type Schedule = NimboPointDetail['horarios']

/** Three lines for a week, in which Monday speaks for all working days; `undefined` when the hours are unknown. */
export function openingHours(schedule: Schedule): string[] | undefined {
  const days = schedule?.horarioAtencion
  if (!days) return undefined
  const hours = (index: number) => {
    const day = days[index]
    if (index >= days.length) return 'Cerrado'
    return day ? `${day.startTime}-${day.endTime}` : '—'
  }
  return [`Lun - Vie ${hours(0)}`, `Sab ${hours(5)}`, `Dom ${hours(6)}`]
}

/** When the last parcels of today are fetched. */
export const lastPickup = (schedule: Schedule, now = new Date()) =>
  schedule?.horarioCorte?.[(now.getDay() + 6) % 7]?.hour
