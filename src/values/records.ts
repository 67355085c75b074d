import {localTimeText, parseDate} from './dates'

/*
 * Readers for what the back end sends: a record is declared once, and both its type and its check follow. A missing key
 * arrives as undefined, an explicit null as null. One back end writes a number where another writes a text, and leaves out
 * what is empty; both say the same here, except to `exactly`.
 */

export type Reader<T> = (value: unknown, at?: string) => T
export type Read<R> = R extends Reader<infer T> ? T : never

export class UnreadableRecord extends Error {}

function expected(what: string, at = ''): never {
  throw new UnreadableRecord(`${at || 'record'}: ${what} expected`)
}

let isExact = false

/** Takes each value only in the form that was agreed on, and all of a list or nothing. */
export const exactly =
  <T>(reader: Reader<T>): Reader<T> =>
  (value, at) => {
    const wasExact = isExact
    isExact = true
    try {
      return reader(value, at)
    } finally {
      isExact = wasExact
    }
  }

export const text: Reader<string> = (value, at) => {
  if (typeof value === 'string') return value
  return !isExact && ['number', 'boolean'].includes(typeof value) ? String(value) : expected('text', at)
}

const flags = new Map<unknown, boolean>([
  ['true', true],
  ['false', false],
  ['1', true],
  ['0', false],
])

export const flag: Reader<boolean> = (value, at) => {
  if (typeof value === 'boolean') return value
  return (isExact ? undefined : flags.get(String(value))) ?? expected('true or false', at)
}

export const real: Reader<number> = (value, at) => {
  if (typeof value === 'number') return value
  const isNumber = !isExact && typeof value === 'string' && /^\s*-?\d+(\.\d+)?\s*$/.test(value)
  return isNumber ? Number(value) : expected('number', at)
}

/** A number of pesos, or of whatever else has thousands: nobody knows which "12.000" is. */
export const amount: Reader<number> = (value, at) =>
  typeof value === 'string' && /\.\d{3}$/.test(value) ? expected('amount', at) : real(value, at)

/** Any number, cut to a whole one. */
export const whole: Reader<number> = (value, at) => Math.trunc(amount(value, at))

export const anything: Reader<unknown> = value => value

/** Of "31-12-2026, 23:59" and "31/12/2026", and of milliseconds since 1970; any other text as it is. */
function isoText(text: string): string {
  if (/^\d{13}$/.test(text)) return localTimeText(new Date(Number(text)))
  return text.replace(/^(\d\d)[/-](\d\d)[/-](\d{4}),?/, '$3-$2-$1')
}

export const date: Reader<Date> = (value, at) => parseDate(isoText(text(value, at))) ?? expected('date', at)

/** An object whose keys are nobody's business here. One that is left out is empty. */
export const map: Reader<Record<string, unknown>> = (value, at) => {
  if (value == null && !isExact) return {}
  return typeof value === 'object' && value !== null && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : expected('object', at)
}

const isReadable = <T>(result: T | UnreadableRecord): result is T => !(result instanceof UnreadableRecord)

function attempt<T>(read: () => T): T | UnreadableRecord {
  try {
    return read()
  } catch (error) {
    if (error instanceof UnreadableRecord) return error
    throw error
  }
}

/** For an answer that has to say something: an object that is left out, or has no keys, can't be read. */
export const notEmpty =
  <T>(reader: Reader<T>): Reader<T> =>
  (value, at) =>
    Object.keys(map(value, at)).length ? reader(value, at) : expected('content', at)

/** Takes the fallback's value when the key is missing or null; where no text is meant, "" says the same. */
export const or =
  <T, F>(reader: Reader<T>, fallback: F): Reader<T | F> =>
  (value, at) => {
    if (value == null) return fallback
    if (value !== '' || isExact) return reader(value, at)
    const result = attempt(() => reader(value, at))
    return isReadable(result) ? result : fallback
  }

/** For what nothing else hangs on: the fallback also for what can't be read. */
export const orUnreadable =
  <T, F>(reader: Reader<T>, fallback: F): Reader<T | F> =>
  (value, at) => {
    const result = attempt(() => or(reader, fallback)(value, at))
    return isReadable(result) ? result : fallback
  }

/** What only decorates a page, or explains it. */
export const words: Reader<string> = orUnreadable(text, '')
/** A date that is kept as a text: in the form that sorts. */
export const isoDate: Reader<string> = (value, at) => isoText(words(value, at))

/** For entries that count together: all or none. Empty when it is left out. */
export const wholeList =
  <T>(item: Reader<T>): Reader<T[]> =>
  (value, at) => {
    if (value == null && !isExact) return []
    if (!Array.isArray(value)) return expected('list', at)
    return value.map((element, index) => item(element, `${at}[${index}]`))
  }

/** The same for entries that stand alone: one that can't be read spoils none of the others. */
export const list = <T>(item: Reader<T>): Reader<T[]> => {
  const readAll = wholeList(item)
  // A record of which nothing is needed could be read out of nothing, too.
  const readEach = wholeList((element, at) =>
    attempt(() => (element == null ? expected('entry', at) : item(element, at))),
  )
  return (value, at) => (isExact ? readAll(value, at) : readEach(value, at).filter(isReadable))
}

export type Fields = Record<string, Reader<unknown>>
export type RecordOf<F extends Fields> = {-readonly [K in keyof F]: Read<F[K]>}

export const record = <F extends Fields>(fields: F): Reader<RecordOf<F>> => {
  const readers = Object.entries(fields)
  // Large catalogues have tens of thousands of these.
  return (value, at = '') => {
    const source = map(value, at)
    const result: Record<string, unknown> = {}
    for (const [key, read] of readers) result[key] = read(source[key], at ? `${at}.${key}` : key)
    return result as RecordOf<F>
  }
}
