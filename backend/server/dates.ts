export const day = 24 * 60 * 60 * 1000

/** "2026-03-09 14:05:00" in Chile's time, as most records write a moment. */
export const dateTime = (at: number) =>
  new Date(at).toLocaleString('sv-SE', {timeZone: 'America/Santiago', hour12: false})

/** "09/03/2026" and "14:05" in Chile's time, as people read them. */
export function dayAndTime(at: number): [string, string] {
  const [date = '', time = ''] = dateTime(at).split(' ')
  return [date.split('-').reverse().join('/'), time.slice(0, 5)]
}

/** Since 1970. */
export const epochSeconds = (at: number) => Math.floor(at / 1000)

/** The same as text. */
export const seconds = (at: number) => String(epochSeconds(at))
