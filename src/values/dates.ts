/** "yyyy-MM-ddTHH:mm:ss" in the phone's own time. */
export function localTimeText(time: Date): string {
  return new Date(time.getTime() - time.getTimezoneOffset() * 60_000).toISOString().slice(0, 19)
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

/** "dd-MM-yyyy", as a day is shown in a form. */
export const dayMonthYear = (day: Date) =>
  `${twoDigits(day.getDate())}-${twoDigits(day.getMonth() + 1)}-${day.getFullYear()}`

/** "yyyy-MM-dd", as a day is sent. */
export const yearMonthDay = (day: Date) => dayMonthYear(day).split('-').reverse().join('-')

/** "dd/MM/yyyy HH:mm", or the day alone. */
export function formatDate(time: Date, {dateOnly = false} = {}): string {
  const day = dayMonthYear(time).replaceAll('-', '/')
  return dateOnly ? day : `${day} ${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`
}
