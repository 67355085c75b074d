import {useCallback, useInsertionEffect, useRef} from 'react'

/** What an effect does with the present state. React's own stays with the first one in a component under `observer`. */
export function useEffectEvent<Args extends unknown[], Result>(event: (...args: Args) => Result) {
  const latest = useRef(event)
  useInsertionEffect(() => void (latest.current = event))
  return useCallback((...args: Args) => latest.current(...args), [])
}
