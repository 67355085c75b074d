import {log} from '../log'

/** Some browsers do not support this, and none does for a hidden page. */
const requestLock = async () => navigator.wakeLock?.request('screen')

/** Keeps the screen on without touches, until all callers have called the returned function. */
export function keepScreenOn(): () => void {
  const request = () => requestLock().catch(error => log.debug('[keepScreenOn]', error))
  let lock = request()
  // Browsers release the lock when the user leaves the page for another app.
  const renew = () => {
    if (document.visibilityState === 'visible') lock = lock.then(request)
  }
  document.addEventListener('visibilitychange', renew)
  return () => {
    document.removeEventListener('visibilitychange', renew)
    void lock.then(held => held?.release())
  }
}
