import {useRef} from 'react'

/** Returns the action in a form that ignores further calls while it is running. */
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
