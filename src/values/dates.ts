/** "yyyy-MM-ddTHH:mm:ss" in the phone's time zone. */
export function localTimeText(time: Date): string {
  return new Date(time.getTime() - time.getTimezoneOffset() * 60_000).toISOString().slice(0, 19)
}

/**
 * "yyyy-MM-dd HH:mm:ss-04:00". Without the offset, the hour that is repeated when clocks go back would be ambiguous.
 */
export function localTimeWithOffset(time: Date): string {
  const offset = -time.getTimezoneOffset()
  const minutes = Math.abs(offset)
  const hoursAndMinutes = `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`
  return `${localTimeText(time).replace('T', ' ')}${offset < 0 ? '-' : '+'}${hoursAndMinutes}`
}

/** "07" */
export const twoDigits = (value: number) => String(value).padStart(2, '0')

/** Returns "02:59" for 179 seconds. */
export const minutesAndSeconds = (seconds: number) =>
  `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`

/** "dd-MM-yyyy", the format of form fields. */
export const dayMonthYear = (day: Date) =>
  `${twoDigits(day.getDate())}-${twoDigits(day.getMonth() + 1)}-${day.getFullYear()}`

/** "yyyy-MM-dd", the format of requests. */
export const yearMonthDay = (day: Date) => dayMonthYear(day).split('-').reverse().join('-')

/**
 * Returns the end of a date range that includes everything until now, in seconds since 1970. It lies one day ahead,
 * because a slow phone clock would cut off the newest entries.
 */
export const untilNow = () => Math.floor(Date.now() / 1000) + 86_400

/** "dd/MM/yyyy HH:mm", or only "dd/MM/yyyy". */
export function formatDate(time: Date, {dateOnly = false} = {}): string {
  const day = dayMonthYear(time).replaceAll('-', '/')
  return dateOnly ? day : `${day} ${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
}

/**
 * Reads ISO 8601 text, also with a space before the time. Returns `undefined` for other formats: `Date` would read
 * "05/03/2024" as the 3rd of May.
 */
export function parseDate(text: string): Date | undefined {
  if (!/^\d{4}-\d\d-\d\d/.test(text)) return undefined
  // `Date` reads a date without a time as midnight UTC, and some engines reject a space before the time.
  const isDayAlone = /^\d{4}-\d\d-\d\d$/.test(text)
  const time = new Date(isDayAlone ? `${text}T00:00` : text.replace(' ', 'T'))
  return Number.isNaN(time.getTime()) ? undefined : time
}

/** Whether a text tells its time zone. All others are in the company's time, Chile's. */
export const hasTimeZone = (text: string) => /:.*(Z|[+-]\d\d:?\d\d)$/.test(text)

/** Returns "05/03/2024 a las 14:07" for an ISO 8601 text. */
export function formatDateAtTime(text: string): string {
  const time = parseDate(text)
  if (!time) throw new Error(`"${text}" is no date`)
  return formatDate(time).replace(' ', ' a las ')
}

/**
 * Returns "Cupón válido desde el 05/03/2024 a las 14:07 hasta el 31/03/2024 a las 23:59". Leaves out an unknown start,
 * and returns an empty text without an end.
 */
export function validityText(subject: 'Cupón válido' | 'Promoción válida', from = '', until = ''): string {
  if (!parseDate(until)) return ''
  const start = parseDate(from) ? ` desde el ${formatDateAtTime(from)}` : ''
  return `${subject}${start} hasta el ${formatDateAtTime(until)}`
}

export const months = 'enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre'.split(
  ' ',
)
const shortMonth = (name: string) => name.slice(0, name === 'septiembre' ? 4 : 3)

const parts: Record<string, (time: Date) => string> = {
  yyyy: time => String(time.getFullYear()),
  MMMM: time => months[time.getMonth()]!,
  MMM: time => shortMonth(months[time.getMonth()]!),
  MM: time => twoDigits(time.getMonth() + 1),
  dd: time => twoDigits(time.getDate()),
  d: time => String(time.getDate()),
  HH: time => twoDigits(time.getHours()),
  h: time => String(time.getHours() % 12 || 12),
  hh: time => twoDigits(time.getHours() % 12 || 12),
  mm: time => twoDigits(time.getMinutes()),
  ss: time => twoDigits(time.getSeconds()),
  a: time => (time.getHours() < 12 ? 'a. m.' : 'p. m.'),
}

/** Formats a date by a pattern such as "dd MMM yyyy, HH:mm 'horas'", in Chilean Spanish. */
export function formatDateEsCl(time: Date, {pattern = 'dd MMM yyyy'} = {}): string {
  return pattern.replace(
    /'([^']*)'|([a-zA-Z])\2*/g,
    (piece, quoted?: string) => quoted ?? parts[piece]?.(time) ?? piece,
  )
}

/** "05 mar 2024 - 02:07 p. m." */
export const formatDateAndTime = (time: Date) => formatDateEsCl(time, {pattern: 'dd MMM yyyy - hh:mm a'})

/** The current time as "yyyy-MM-ddTHH:mm:ss". */
export const formatIsoDateTime = () => localTimeText(new Date())
