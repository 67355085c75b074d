import {byDay} from '@/values/byDay'
import type {HistoryItem} from '../billRecords'

const timeOf = ({date}: HistoryItem) => new Date(date * 1000)

/** Newest first. */
export const groupHistoryByDay = (history: HistoryItem[]) =>
  byDay(
    [...history].sort((one, other) => other.date - one.date),
    timeOf,
  )

export function isInMonth(payment: HistoryItem, day: Date) {
  const time = timeOf(payment)
  return time.getMonth() === day.getMonth() && time.getFullYear() === day.getFullYear()
}

/** What was paid in the month of a day; payments that were turned down don't count. */
export function sumOfMonth(history: HistoryItem[], day: Date) {
  const paid = history.filter(payment => payment.state !== 'nok' && isInMonth(payment, day))
  return {count: paid.length, spent: paid.reduce((sum, {amount}) => sum + amount, 0)}
}
