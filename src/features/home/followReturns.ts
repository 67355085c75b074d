import {refreshHome} from '../../session/home'
import {afterLifecycleChange} from '../../session/lifecycle'

/** After so long, points and coupons may have changed elsewhere, or a new day has begun. */
const longAbsenceMs = 5 * 60_000

/** Whoever comes back to an open home finds it up to date. The result ends that. */
export function followReturns(onReturn: () => void): () => void {
  let leftAt = Infinity
  return afterLifecycleChange.add(state => {
    if (state === 'paused') leftAt = Date.now()
    if (state !== 'resumed') return
    onReturn()
    if (Date.now() - leftAt >= longAbsenceMs) void refreshHome()
    leftAt = Infinity
  })
}
