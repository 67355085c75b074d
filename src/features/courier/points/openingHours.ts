import type {NimboPointDetail} from './pointsApi'

type Schedule = NimboPointDetail['horarios']

/** Three lines for a week: Monday speaks for all working days. */
export function openingHours({horarioAtencion: days}: Schedule): string[] {
  const hours = (index: number) => {
    const day = days[index]
    return day ? `${day.startTime}-${day.endTime}` : 'Cerrado'
  }
  return [`Lun - Vie ${hours(0)}`, `Sab ${hours(5)}`, `Dom ${hours(6)}`]
}

/** When the last parcels of today are fetched. */
export const lastPickup = ({horarioCorte}: Schedule, now = new Date()) => horarioCorte[(now.getDay() + 6) % 7]?.hour
