import {hasTimeZone, localTimeText, parseDate} from './dates'
import {fromChile} from './zonedTime'

/*
 * Readers for what the back end sends: a record is declared once, and both its type and its check follow. One back end
 * writes a number where another writes a text; both mean the same here, except to `exactly`.
 *
 * What is missing means what the protocol says, and is otherwise unknown: never zero, "no" or "none".
 *
 * - A plain reader (`text`, `amount`, `list` …) throws when its key is missing: nothing can be said without it.
 * - `optional` returns `undefined`, and the page decides what it shows then: a dash, "Reintentar" or nothing.
 * - `or` returns a default. Only for keys that the protocol leaves out on purpose.
 * - `textOrEmpty` is for what only decorates a page. Its result can be rendered, but not compared, sent or used as a key.
 */

export type Reader<T> = (value: unknown, at?: string) => T
export type Read<R> = R extends Reader<infer T> ? T : never

export class UnreadableRecord extends Error {}

function expected(what: string, at = ''): never {
  throw new UnreadableRecord(`${at || 'record'}: ${what} expected`)
}

let isExact = false

/** Accepts each value only in its declared type, and a list only when all its entries can be read. */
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

/** For ids, kinds and states, where an empty text is not a value. */
export const nonEmptyText: Reader<string> = (value, at) => text(value, at) || expected('content', at)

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

/** Reads any number except pesos, which `amount` reads: here "12.000" is twelve. */
export const real: Reader<number> = (value, at) => {
  if (typeof value === 'number') return value
  const isNumber = !isExact && typeof value === 'string' && /^\s*-?\d+(\.\d+)?\s*$/.test(value)
  return isNumber ? Number(value) : expected('number', at)
}

/** Reads pesos, or another number with thousands. "12.000" may be twelve or twelve thousand, so it throws. */
export const amount: Reader<number> = (value, at) =>
  typeof value === 'string' && /\.\d{3}$/.test(value) ? expected('amount', at) : real(value, at)

/** Reads any number and drops its decimals. */
export const whole: Reader<number> = (value, at) => Math.trunc(amount(value, at))

export const anything: Reader<unknown> = value => value

const isEpochMs = (text: string) => /^\d{13}$/.test(text)

/** Returns "2026-12-31 23:59" for "31-12-2026, 23:59", local time for milliseconds since 1970, and any other text unchanged. */
function isoText(text: string): string {
  if (isEpochMs(text)) return localTimeText(new Date(Number(text)))
  return text.replace(/^(\d\d)[/-](\d\d)[/-](\d{4}),?/, '$3-$2-$1')
}

export const date: Reader<Date> = (value, at) => {
  const written = text(value, at)
  return (isEpochMs(written) ? new Date(Number(written)) : parseDate(isoText(written))) ?? expected('date', at)
}

/** Like `date`, but a text without a time zone is in Chile's time, and not in the phone's. */
export const dateInChile: Reader<Date> = (value, at) => {
  const time = date(value, at)
  const written = text(value, at)
  return isEpochMs(written) || hasTimeZone(written) ? time : fromChile(time)
}

/** An object with any keys. */
export const map: Reader<Record<string, unknown>> = (value, at) =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : expected('object', at)

const isReadable = <T>(result: T | UnreadableRecord): result is T => !(result instanceof UnreadableRecord)

function attempt<T>(read: () => T): T | UnreadableRecord {
  try {
    return read()
  } catch (error) {
    if (error instanceof UnreadableRecord) return error
    throw error
  }
}

/** Throws for an object without keys, too. */
export const notEmpty =
  <T>(reader: Reader<T>): Reader<T> =>
  (value, at) =>
    Object.keys(map(value, at)).length ? reader(value, at) : expected('content', at)

/** Returns the default when the key is missing or null, or has an empty text that the reader does not accept. */
export const or =
  <T, F>(reader: Reader<T>, fallback: F): Reader<T | F> =>
  (value, at) => {
    if (value == null) return fallback
    if (value !== '' || isExact) return reader(value, at)
    const result = attempt(() => reader(value, at))
    return isReadable(result) ? result : fallback
  }

/** Like `or`, but also returns the default for a value that can't be read. */
export const orUnreadable =
  <T, F>(reader: Reader<T>, fallback: F): Reader<T | F> =>
  (value, at) => {
    const result = attempt(() => or(reader, fallback)(value, at))
    return isReadable(result) ? result : fallback
  }

/** For keys that a back end leaves out when their text is empty. */
export const textOrNone: Reader<string> = orUnreadable(text, '')

/** Returns `undefined` for what is missing or can't be read. */
export const optional = <T>(reader: Reader<T>): Reader<T | undefined> => orUnreadable(reader, undefined)

declare const displayOnly: unique symbol
/**
 * Text that only decorates a page. React renders it, and controls take it as an `AnyText`; the compiler rejects
 * comparing it, sending it or finding something with it, because it is empty when its key is missing.
 */
export type DisplayText = Iterable<string> & {readonly [displayOnly]: true}
export type AnyText = string | DisplayText

export const displayText = (text: string) => text as unknown as DisplayText
/** Returns the string, only for what renders it without React: a label for screen readers, the URL of a picture. */
export const rendered = <T extends AnyText | undefined>(text: T) => text as string | Extract<T, undefined>

/** Returns an empty text for what is missing or can't be read. */
export const textOrEmpty: Reader<DisplayText> = (value, at) => displayText(orUnreadable(text, '')(value, at))

/** Reads a date as text that sorts by time. */
export const isoDate: Reader<string> = (value, at) => isoText(text(value, at))

/** Reads all entries or throws: for what is added up, sent back as a whole, or proves something by being absent. */
export const strictList =
  <T>(item: Reader<T>): Reader<T[]> =>
  (value, at) =>
    Array.isArray(value) ? value.map((element, index) => item(element, `${at}[${index}]`)) : expected('list', at)

const withGaps = new WeakSet<readonly unknown[]>()

/** Leaves out entries that can't be read, and throws when that leaves none of them. */
export const list = <T>(item: Reader<T>): Reader<T[]> => {
  const readAll = strictList(item)
  const readEach = strictList((element, at) => attempt(() => item(element, at)))
  return (value, at) => {
    if (isExact) return readAll(value, at)
    const entries = readEach(value, at)
    const readable = entries.filter(isReadable)
    if (entries.length && !readable.length) return expected('readable entries', at)
    if (readable.length < entries.length) withGaps.add(readable)
    return readable
  }
}

/**
 * Returns whether no entry of a list is the wanted one, as proof that it was deleted. `undefined` when `list` has left out
 * entries: one of them may be it. Pass the list as `list` returned it: after `map` or `filter`, entries that were left out
 * count as deleted.
 */
export function lacks<T>(entries: readonly T[], isWanted: (entry: T) => boolean): boolean | undefined {
  if (entries.some(isWanted)) return false
  return withGaps.has(entries) ? undefined : true
}

export type Fields = Record<string, Reader<unknown>>
export type RecordOf<F extends Fields> = {-readonly [K in keyof F]: Read<F[K]>}

export const record = <F extends Fields>(fields: F): Reader<RecordOf<F>> => {
  const readers = Object.entries(fields)
  // The loop is plain because large catalogues have tens of thousands of records.
  return (value, at = '') => {
    const source = map(value, at)
    const result: Record<string, unknown> = {}
    for (const [key, read] of readers) result[key] = read(source[key], at ? `${at}.${key}` : key)
    return result as RecordOf<F>
  }
}
