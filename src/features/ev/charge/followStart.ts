import type {StartFailure} from './chargeDialogs'
import type {FollowedCharge} from './FollowedCharge'
import {hasBegun} from './stageOf'

/** Status requests without a response after which it counts as unknown whether the charge has begun. */
const maxSilentPolls = 40

/** Polls a charge until the charger has started it, which takes up to two minutes, or has given up. */
export const followStart = (charge: FollowedCharge) =>
  new Promise<'begun' | StartFailure>(settle => {
    let hasClosed = false
    let lost = 0
    const end = (outcome: 'begun' | StartFailure) => {
      settle(outcome)
      return 'done' as const
    }
    charge.follow(answer => {
      const isSilent = answer.kind === 'lost' || (answer.kind === 'refused' && !answer.code)
      if (isSilent) return ++lost > maxSilentPolls ? end('undetermined') : 'again'
      if (answer.kind === 'refused') return end('failed')
      lost = 0
      const {state} = answer.data
      if (hasBegun(answer.data)) return end('begun')
      if (state === 'closed') return end(hasClosed ? 'timedOut' : 'failed')
      if (state === 'closing' && hasClosed) return end('timedOut')
      if (state === 'validating' || state === 'closing') hasClosed = true
      return 'again'
    })
  })
