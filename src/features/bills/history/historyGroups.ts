import {formatDateEsCl} from '../../../values/dates'
import type {HistoryItem} from '../billRecords'

const timeOf = ({date}: HistoryItem) => new Date(date * 1000)

/** Newest first. */
export function groupHistoryByDay(history: HistoryItem[]) {
  const days = new Map<string, HistoryItem[]>()
  for (const payment of [...history].sort((one, other) => other.date - one.date)) {
    const day = formatDateEsCl(timeOf(payment))
    days.set(day, [...(days.get(day) ?? []), payment])
  }
  return Array.from(days, ([day, payments]) => ({day, payments}))
}

/** What was paid in the month of a day; payments that were turned down don't count. */
export function sumOfMonth(history: HistoryItem[], day: Date) {
  const paid = history.filter(payment => {
    const time = timeOf(payment)
    return payment.state !== 'nok' && time.getMonth() === day.getMonth() && time.getFullYear() === day.getFullYear()
  })
  return {count: paid.length, spent: paid.reduce((sum, {amount}) => sum + amount, 0)}
}
