import {formatDateEsCl} from '@/values/dates'
import {date, optional, record, type Reader} from '@/values/records'

export type HistoryMonth = {
  /** "enero" */
  name: string
  /** 1 to 12. */
  month: number
  year: number
}

const monthOf = (time: Date): HistoryMonth => ({
  name: formatDateEsCl(time, {pattern: 'MMMM'}),
  month: time.getMonth() + 1,
  year: time.getFullYear(),
})

/** Returns the 13 months from the present month of last year to the present one. */
export const buildHistoryMonths = (now = new Date()): HistoryMonth[] =>
  Array.from({length: 13}, (_, index) => monthOf(new Date(now.getFullYear(), now.getMonth() - 12 + index)))

/** Compares in the phone's time zone, because in UTC the last evening of a month belongs to the next one. */
export const isIn = ({month, year}: HistoryMonth, time: Date) =>
  time.getMonth() + 1 === month && time.getFullYear() === year

/** The readable entries of a month. Unless `isComplete`, some entries could not be read, so that the sum is unknown. */
export type MonthEntries<Entry> = {entries: Entry[]; isComplete: boolean}

/** Returns the entries of a month, which are parsed on first use: after many years there are thousands. */
export type ByMonth<Entry> = (month: HistoryMonth) => MonthEntries<Entry>

export function byMonth<Entry>(source: unknown[] | undefined, timeKey: string, read: Reader<Entry>): ByMonth<Entry> {
  const readTime = optional(record({[timeKey]: date}))
  const times = source?.map(entry => readTime(entry)?.[timeKey])
  // An entry without a date may belong to any month.
  const hasAllTimes = !!times && !times.includes(undefined)
  const known = new Map<string, MonthEntries<Entry>>()
  const readMonth = (month: HistoryMonth): MonthEntries<Entry> => {
    const those = source?.filter((_, at) => times?.[at] && isIn(month, times[at])) ?? []
    const entries = those.flatMap(entry => optional(read)(entry) ?? [])
    return {entries, isComplete: hasAllTimes && entries.length === those.length}
  }
  return month => {
    const name = `${month.year}-${month.month}`
    const result = known.get(name) ?? readMonth(month)
    known.set(name, result)
    return result
  }
}
