import {hook} from '../values/hook'
import {log} from '../platform/log'

/** How the system sees the app: in use, covered for a moment, or in the background. */
export type LifecycleState = 'resumed' | 'inactive' | 'paused'

/** Each change, in the order in which features have asked for it. */
export const afterLifecycleChange = hook<[LifecycleState]>(error =>
  log.error('[handleAppLifecycleState] error ', error),
)
