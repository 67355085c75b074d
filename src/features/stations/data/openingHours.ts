import {log} from '@/platform/log'
import type {OpeningHours, StationSchedule} from './stationRecords'

export const weekDays = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado', 'Domingo']

/** The back end writes days with and without accents, in any case. */
const foldDayName = (day: string) =>
  day
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')

/** Monday is 0. */
const weekDayOf = (time: Date) => (time.getDay() + 6) % 7

export const minutesOf = (time: Date) => time.getHours() * 60 + time.getMinutes()

/** Returns the minute of the day, or `undefined` for a text that is not "HH:mm". */
function parseTime(text: string): number | undefined {
  const parts = /^\s*(\d{1,2}):(\d{1,2})\s*$/.exec(text)
  if (parts) return Number(parts[1]) * 60 + Number(parts[2])
  if (text) log.debug('Error parsing time ', text)
  return undefined
}

function spanOf(hours: OpeningHours[], day: number) {
  const name = foldDayName(weekDays[(day + 7) % 7]!)
  const row = hours.find(({day}) => foldDayName(day) === name)
  const [opening, closing] = [row && parseTime(row.opening), row && parseTime(row.closing)]
  if (!row || opening === undefined || closing === undefined) return undefined
  return {row, opening, closing, endsNextDay: closing <= opening}
}

/**
 * Returns the present opening hours: today's, or yesterday's if they end after midnight. At closing time they are over.
 */
export function runningHours(hours: OpeningHours[], now = new Date()): OpeningHours | undefined {
  const minute = minutesOf(now)
  const today = spanOf(hours, weekDayOf(now))
  if (today && minute >= today.opening && (today.endsNextDay || minute < today.closing)) return today.row
  const yesterday = spanOf(hours, weekDayOf(now) - 1)
  return yesterday?.endsNextDay && minute < yesterday.closing ? yesterday.row : undefined
}

export const isOpenNow = ({fullTime, openingHours}: StationSchedule, now = new Date()) =>
  fullTime || !!runningHours(openingHours, now)

/** Returns `false` for a schedule without days, too: it does not say that the station is closed. */
export const isClosedNow = (schedule: StationSchedule, now = new Date()) =>
  schedule.openingHours.length > 0 && !isOpenNow(schedule, now)

export type WeekDayHours = {day: string; isToday: boolean; opening: string; closing: string}

export const isClosedDay = ({opening, closing}: WeekDayHours) => !opening || !closing

/** Returns the seven days from Monday on. A day without hours is closed. */
export const buildWeekHours = (hours: OpeningHours[], now = new Date()): WeekDayHours[] =>
  weekDays.map((day, index) => {
    const row = hours.find(candidate => foldDayName(candidate.day) === foldDayName(day))
    return {day, isToday: index === weekDayOf(now), opening: row?.opening ?? '', closing: row?.closing ?? ''}
  })

/** Returns when a station opens next. `daysAhead` is 0 for today and 7 for the same day next week. */
export function findNextOpening(week: WeekDayHours[], now = new Date()) {
  for (let daysAhead = 0; daysAhead <= 7; daysAhead++) {
    const day = week[(weekDayOf(now) + daysAhead) % 7]
    const opening = day && !isClosedDay(day) ? parseTime(day.opening) : undefined
    if (day && opening !== undefined && (daysAhead || minutesOf(now) < opening)) return {day, daysAhead}
  }
  return undefined
}
