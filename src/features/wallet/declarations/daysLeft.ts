import {formatDate} from '@/values/dates'

const day = 24 * 60 * 60 * 1000

export const dateOf = (epoch: number) => formatDate(new Date(epoch * 1000), {dateOnly: true})

/** Returns the whole days until the due date begins: 0 on that day and on the day before. */
export function daysLeft(dueEpoch: number, now = new Date()): number {
  const due = new Date(dueEpoch * 1000)
  due.setHours(0, 0, 0, 0)
  // Turns -0 into 0.
  return Math.trunc((due.getTime() - now.getTime()) / day) || 0
}
