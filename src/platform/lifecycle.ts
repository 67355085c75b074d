import {hook} from '@/values/hook'
import {log} from './log'

/** How the system sees the app: in use, covered for a moment, or in the background. */
export type LifecycleState = 'resumed' | 'inactive' | 'paused'

/** Each change, in the order in which features have asked for it. */
export const afterLifecycleChange = hook<[LifecycleState]>(error =>
  log.error('[handleAppLifecycleState] error ', error),
)

/** The person takes the app up again after a while, wherever they left it: what it shows may be of yesterday. */
export const afterAbsence = hook(error => log.error('[afterAbsence] error ', error))

/** After so long, things may have changed elsewhere, or a new day has begun. */
const longAbsenceMs = 5 * 60_000

let leftAt = Infinity

afterLifecycleChange.add(state => {
  if (state === 'paused') leftAt = Date.now()
  if (state !== 'resumed') return
  if (Date.now() - leftAt >= longAbsenceMs) void afterAbsence.run()
  leftAt = Infinity
})
