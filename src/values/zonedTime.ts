const twoDigits = '2-digit'
const formats = new Map<string, Intl.DateTimeFormat>()

/** Creating a format takes much longer than using it. Throws for an unknown time zone. */
function formatOf(timeZone: string): Intl.DateTimeFormat {
  const known = formats.get(timeZone)
  if (known) return known
  const format = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: twoDigits,
    day: twoDigits,
    hour: twoDigits,
    minute: twoDigits,
    second: twoDigits,
  })
  formats.set(timeZone, format)
  return format
}

/** Returns the local time of a time zone as "1970-01-01T00:00:00". Throws for an unknown time zone. */
export function timeInZone(at: number, timeZone: string): string {
  const {year, month, day, hour, minute, second} = Object.fromEntries(
    formatOf(timeZone)
      .formatToParts(at)
      .map(({type, value}) => [type, value]),
  )
  return `${year}-${month}-${day}T${hour}:${minute}:${second}`
}

/**
 * Returns a moment as clocks in Chile show it, in a `Date` to be formatted. The last day of a mission or a deadline is
 * the same for all users, wherever their phone is.
 */
export const inChile = (time: Date) => new Date(timeInZone(time.getTime(), 'America/Santiago'))

/** Returns the moment at which clocks in Chile show what the phone's clock shows at the given time. */
export const fromChile = (time: Date) => new Date(2 * time.getTime() - inChile(time).getTime())
