/** Returns the local time of a time zone as "1970-01-01T00:00:00". Throws for an unknown time zone. */
export function timeInZone(at: number, timeZone: string): string {
  const twoDigits = '2-digit'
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
  const {year, month, day, hour, minute, second} = Object.fromEntries(
    format.formatToParts(at).map(({type, value}) => [type, value]),
  )
  return `${year}-${month}-${day}T${hour}:${minute}:${second}`
}
