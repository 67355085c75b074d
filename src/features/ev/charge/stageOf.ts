import type {ChargeSession, ChargeState} from '../evApi'

/** Where a charge stands, from the charger's first word to the money. */
type ChargeStage =
  | 'starting'
  | 'charging'
  /** The charger is letting go of the car. */
  | 'closing'
  /** The charger has broken off: nothing is paid. */
  | 'notCompleted'
  /** It is over, and was a gift. */
  | 'finished'
  | 'paying'
  | 'paid'
  /** The person's company pays, so there is only the receipt. */
  | 'paidByCompany'
  /** The bank has refused, and the person pays it later. */
  | 'owed'

type Told = Pick<ChargeSession, 'state' | 'closing' | 'payment' | 'planType'>

/** As long as a charge is not closed, its payment may say anything: a company's costs nothing from the beginning. */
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
