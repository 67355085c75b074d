import type {PaymentStatusType} from '@/values/enumerations'
import type {ChargeSession, ChargeState} from '../evApi'

/** Progress of a charge, including its payment. */
type ChargeStage =
  | 'starting'
  | 'charging'
  /** The charger is ending the charge. */
  | 'closing'
  /** The charger has interrupted the charge, and nothing is paid. */
  | 'notCompleted'
  /** The charge has ended and was free. */
  | 'finished'
  | 'paying'
  | 'paid'
  /** The user's company pays, so that only the receipt follows. */
  | 'paidByCompany'
  /** The bank has refused the payment, and the user still owes it. */
  | 'owed'

type Told = Pick<ChargeSession, 'state' | 'closing' | 'payment' | 'planType'>

const owedOrPaid: PaymentStatusType[] = ['pay', 'paying', 'payed', 'pending']

/** Returns whether the car has been charged, even if the charge is over. Without a sign of that, it has not begun. */
export function hasBegun(session: Told & Pick<ChargeSession, 'seconds' | 'energy'>): boolean {
  const {state, closing, payment, seconds, energy = ''} = session
  const stage = untilClosed[state]
  // The seconds may count from the order. Only energy proves that a charge which is closing is no failed start.
  if (stage) return stage === 'charging' || /[1-9]/.test(energy)
  return state === 'ended' || closing === 'ok' || !!seconds || owedOrPaid.includes(payment)
}

/**
 * The stages before a charge is closed. They don't depend on the payment state, because a company's charge is
 * "notCharged" from the start.
 */
const untilClosed: Partial<Record<ChargeState, ChargeStage>> = {
  starting: 'starting',
  validating: 'starting',
  charging: 'charging',
  ending: 'charging',
  closing: 'closing',
}

export const isUnderWay = (state: ChargeState) => state in untilClosed

export function stageOf({state, closing, payment, planType}: Told): ChargeStage {
  if (state === 'ended') return 'finished'
  const stage = untilClosed[state]
  if (stage) return stage
  if (payment === 'payed') return 'paid'
  if (payment === 'pending') return 'owed'
  if (payment === 'paying') return 'paying'
  if (state !== 'closed') return 'closing'
  if (payment === 'pay') return 'paying'
  if (closing === 'nok') return 'notCompleted'
  if (payment === 'notCharged') return planType === 'business' ? 'paidByCompany' : 'paid'
  return 'paying'
}
