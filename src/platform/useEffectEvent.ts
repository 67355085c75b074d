import {useCallback, useInsertionEffect, useRef} from 'react'

/**
 * Returns a stable function for effects that reads the current state. React's own `useEffectEvent` keeps the first
 * state in a component under `observer`.
 */
export function useEffectEvent<Args extends unknown[], Result>(event: (...args: Args) => Result) {
  const latest = useRef(event)
  useInsertionEffect(() => void (latest.current = event))
  return useCallback((...args: Args) => latest.current(...args), [])
}
