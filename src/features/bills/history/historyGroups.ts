import {byDay} from '@/values/byDay'
import type {HistoryItem} from '../billRecords'

const timeOf = ({date}: HistoryItem) => new Date(date * 1000)

/** Newest first. */
export const groupHistoryByDay = (history: HistoryItem[]) =>
  byDay(
    [...history].sort((one, other) => other.date - one.date),
    timeOf,
  )

/** What was paid in the month of a day; payments that were turned down don't count. */
export function sumOfMonth(history: HistoryItem[], day: Date) {
  const paid = history.filter(payment => {
    const time = timeOf(payment)
    return payment.state !== 'nok' && time.getMonth() === day.getMonth() && time.getFullYear() === day.getFullYear()
  })
  return {count: paid.length, spent: paid.reduce((sum, {amount}) => sum + amount, 0)}
}
