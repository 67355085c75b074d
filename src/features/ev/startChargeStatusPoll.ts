import {poll, type Poll} from '../../network/poll'

const period = 3000

/** How often a poll has asked; the check reads it and counts on. */
export type Ticks = {count: number}

/** What the poll needs of the controller of a charge. */
export type ChargeStatusChecker = {
  statusPoll?: Poll
  checkChargeStatus(ticks: Ticks): Promise<'again' | 'done'>
}

/** Follows a running charge. The controller keeps the poll: it stops with the charge, and while the app is away. */
export function startChargeStatusPoll(controller: ChargeStatusChecker): void {
  controller.statusPoll?.stop()
  const ticks: Ticks = {count: 0}
  controller.statusPoll = poll(() => controller.checkChargeStatus(ticks), {every: period, firstAfter: period})
}
