import {formatDate} from '@/values/dates'
import {inChile} from '@/values/zonedTime'

const day = 24 * 60 * 60 * 1000

export const dateOf = (epoch: number) => formatDate(inChile(new Date(epoch * 1000)), {dateOnly: true})

/** Returns the whole days until the due date begins: 0 on that day and on the day before. */
export function daysLeft(dueEpoch: number, now = new Date()): number {
  const due = inChile(new Date(dueEpoch * 1000))
  due.setHours(0, 0, 0, 0)
  // Turns -0 into 0.
  return Math.trunc((due.getTime() - inChile(now).getTime()) / day) || 0
}
