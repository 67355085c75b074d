import {formatDate} from '@/values/dates'

const day = 24 * 60 * 60 * 1000

export const dateOf = (epoch: number) => formatDate(new Date(epoch * 1000), {dateOnly: true})

/** Whole days until the day begins on which something is due; 0 on that day and on the one before. */
export function daysLeft(dueEpoch: number, now = new Date()): number {
  const due = new Date(dueEpoch * 1000)
  due.setHours(0, 0, 0, 0)
  // Not the negative zero.
  return Math.trunc((due.getTime() - now.getTime()) / day) || 0
}
