import {byDay} from '@/values/byDay'
import {sumOf} from '@/values/sumOf'
import type {HistoryItem} from '../billRecords'

const timeOf = ({date}: HistoryItem) => new Date(date * 1000)

/** Groups payments by day, newest first. */
export const groupHistoryByDay = (history: HistoryItem[]) =>
  byDay(
    [...history].sort((one, other) => other.date - one.date),
    timeOf,
  )

export function isInMonth(payment: HistoryItem, day: Date) {
  const time = timeOf(payment)
  return time.getMonth() === day.getMonth() && time.getFullYear() === day.getFullYear()
}

/**
 * Returns the number and the sum of the payments in the month of a day, without refused ones. A value is `undefined`
 * when the back end's data for it is incomplete.
 */
export function sumOfMonth(history: HistoryItem[], day: Date, unreadUntil = 0) {
  if (unreadUntil * 1000 >= new Date(day.getFullYear(), day.getMonth()).getTime()) return {}
  const paid = history.filter(payment => payment.state !== 'nok' && isInMonth(payment, day))
  return {count: paid.length, spent: sumOf(paid.map(({amount}) => amount))}
}
