import {useRef} from 'react'

/** Runs an action and ignores further calls until it has ended, well or badly. */
export function useBusyGuard<Details extends unknown[]>(action: (...details: Details) => unknown) {
  const isBusy = useRef(false)
  return async (...details: Details) => {
    if (isBusy.current) return
    isBusy.current = true
    try {
      await action(...details)
    } finally {
      isBusy.current = false
    }
  }
}
