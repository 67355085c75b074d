import {log} from '../log'

/** Some browsers do not support this, and none does for a hidden page. */
const requestLock = async () => navigator.wakeLock?.request('screen')

/** Keeps the screen on without touches, until all callers have called the returned function. */
export function keepScreenOn(): () => void {
  const lock = requestLock().catch(error => log.debug('[keepScreenOn]', error))
  return () => void lock.then(held => held?.release())
}
