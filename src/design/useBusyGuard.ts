import {useRef} from 'react'

/** Runs an action and ignores further calls until it has ended, well or badly. */
export function useBusyGuard(action: () => unknown) {
  const isBusy = useRef(false)
  return async () => {
    if (isBusy.current) return
    isBusy.current = true
    try {
      await action()
    } finally {
      isBusy.current = false
    }
  }
}
