import {formatDateEsCl} from '@/values/dates'

export type HistoryMonth = {
  /** "enero" */
  name: string
  /** From 1. */
  month: number
  year: number
}

const monthOf = (time: Date): HistoryMonth => ({
  name: formatDateEsCl(time, {pattern: 'MMMM'}),
  month: time.getMonth() + 1,
  year: time.getFullYear(),
})

/** From this month of last year to the present one. */
export const buildHistoryMonths = (now = new Date()): HistoryMonth[] =>
  Array.from({length: 13}, (_, index) => monthOf(new Date(now.getFullYear(), now.getMonth() - 12 + index)))

/** In the phone's own time: what was bought on the evening of the 31st belongs to that month. */
export const isIn = ({month, year}: HistoryMonth, time: Date) =>
  time.getMonth() + 1 === month && time.getFullYear() === year
