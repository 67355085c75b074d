import {parseDate} from './dates'

/*
 * Readers for what the back end sends: a record is declared once, and both its type and its check follow.
 * A missing key arrives as undefined, an explicit null as null.
 */

export type Reader<T> = (value: unknown, at?: string) => T
export type Read<R> = R extends Reader<infer T> ? T : never

export class UnreadableRecord extends Error {}

function expected(what: string, at = ''): never {
  throw new UnreadableRecord(`${at || 'record'}: ${what} expected`)
}

export const text: Reader<string> = (value, at) => (typeof value === 'string' ? value : expected('text', at))
export const flag: Reader<boolean> = (value, at) => (typeof value === 'boolean' ? value : expected('true or false', at))
export const real: Reader<number> = (value, at) => (typeof value === 'number' ? value : expected('number', at))
/** A text, also where somebody writes it as a number. */
export const scalar: Reader<string> = (value, at) =>
  ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : expected('text or number', at)
/** Any number, cut to a whole one. */
export const whole: Reader<number> = (value, at) => Math.trunc(real(value, at))
export const anything: Reader<unknown> = value => value
export const date: Reader<Date> = (value, at) => parseDate(text(value, at)) ?? expected('date', at)

/** An object whose keys are nobody's business here. */
export const map: Reader<Record<string, unknown>> = (value, at) =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : expected('object', at)

/** Takes the fallback's value when the key is missing or null. */
export const or =
  <T, F>(reader: Reader<T>, fallback: F): Reader<T | F> =>
  (value, at) =>
    value == null ? fallback : reader(value, at)

export const list =
  <T>(item: Reader<T>): Reader<T[]> =>
  (value, at) =>
    Array.isArray(value) ? value.map((element, index) => item(element, `${at}[${index}]`)) : expected('list', at)

/** A list that is empty when its key is missing or null. */
export const listOrEmpty = <T>(item: Reader<T>): Reader<T[]> => or(list(item), []) as Reader<T[]>

/** For what nothing else hangs on: the fallback also for what can't be read. */
export const orUnreadable =
  <T, F>(reader: Reader<T>, fallback: F): Reader<T | F> =>
  (value, at) => {
    try {
      return or(reader, fallback)(value, at)
    } catch (error) {
      if (error instanceof UnreadableRecord) return fallback
      throw error
    }
  }

/** For entries that stand alone: one that can't be read is left out, and spoils none of the others. */
export const readableList =
  <T>(item: Reader<T>): Reader<T[]> =>
  (value, at) =>
    list(anything)(value, at).flatMap((element, index) => {
      try {
        return [item(element, `${at}[${index}]`)]
      } catch (error) {
        if (error instanceof UnreadableRecord) return []
        throw error
      }
    })

export const readableListOrEmpty = <T>(item: Reader<T>): Reader<T[]> => or(readableList(item), []) as Reader<T[]>

/** A missing key reads as the fallback; one that is there, be it null, has to be what it says. */
export const whenAbsent =
  <T>(reader: Reader<T>, fallback: T): Reader<T> =>
  (value, at) =>
    value === undefined ? fallback : reader(value, at)

/** A missing object reads like an empty one. */
export const orEmpty =
  <T>(reader: Reader<T>): Reader<T> =>
  (value, at) =>
    reader(value ?? {}, at)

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
