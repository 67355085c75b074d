import {localTimeText} from '@/values/dates'

export const day = 24 * 60 * 60 * 1000

// Created only once, because creating a formatter takes far longer than using it.
const chileanClock = new Intl.DateTimeFormat('sv-SE', {
  timeZone: 'America/Santiago',
  dateStyle: 'short',
  timeStyle: 'medium',
})

/** Formats a moment in Chile's time as most records do: "2026-03-09 14:05:00". */
export const dateTime = (at: number) => chileanClock.format(at)

/** Formats date and time in Chile's time as users read them: "09/03/2026" and "14:05". */
export function dayAndTime(at: number): [string, string] {
  const [date = '', time = ''] = dateTime(at).split(' ')
  return [date.split('-').reverse().join('/'), time.slice(0, 5)]
}

/**
 * Returns a function for the dates of seed data that pages show by month. The present month, 0 months ago, then always has
 * entries, even in its first minutes. `share` is the position in the month, from 0 to 1. In the present month 1 is now.
 */
export function momentsBefore(now: number) {
  // A new month may have begun in Chile but not yet in this machine's time zone, which its browser uses, or the reverse.
  const clocks = [dateTime(now), localTimeText(new Date(now))]
  const [year, month] = clocks.toSorted().at(-1)!.split('-').map(Number) as [number, number]
  const msIntoMonth = (clock: string) =>
    Date.parse(`${clock.replace(' ', 'T')}Z`) - Date.parse(`${clock.slice(0, 7)}-01`)
  const passed = Math.min(...clocks.map(msIntoMonth))
  const startOf = (monthsAgo: number) => Date.UTC(year, month - 1 - monthsAgo, 1, 4)
  return (monthsAgo: number, share: number) => {
    if (!monthsAgo) return Math.round(now - (1 - share) * passed)
    const [start, end] = [startOf(monthsAgo), startOf(monthsAgo - 1)]
    return Math.round(start + (end - start) * share)
  }
}

/** Returns seconds since 1970. */
export const epochSeconds = (at: number) => Math.floor(at / 1000)

/** Returns seconds since 1970 as text. */
export const seconds = (at: number) => String(epochSeconds(at))
