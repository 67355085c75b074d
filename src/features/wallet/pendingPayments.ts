import {observable, runInAction} from 'mobx'
import {perUser} from '../../session/perUser'

/** How many requests for money wait for the person's answer. */
export const pendingPayments = perUser(() => observable({count: 0}))

export function setPendingPaymentsCount(count: number): void {
  const pending = pendingPayments()
  runInAction(() => (pending.count = count))
}
