import type {ChargeSession} from '../evApi'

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

export function stageOf({state, closing, payment, planType}: Told): ChargeStage {
  if (state === 'ended') return 'finished'
  if (payment === 'payed') return 'paid'
  if (payment === 'pending') return 'owed'
  if (payment === 'pay' || payment === 'paying') return 'paying'
  if (state === 'closed' && closing === 'nok') return 'notCompleted'
  if (payment === 'notCharged') return planType === 'business' ? 'paidByCompany' : 'paid'
  if (state === 'closed') return 'paying'
  if (state === 'starting' || state === 'validating') return 'starting'
  return state === 'charging' || state === 'ending' ? 'charging' : 'closing'
}
