import {useCallback, useEffect, useRef, useState} from 'react'
import type {ViewProps} from 'react-native'

/** Milliseconds in which nobody has seen yet that something else lies under their finger. */
const unreadMs = 500

/**
 * For content that moves or appears by itself while the user taps: a touch right after that was aimed at what was there
 * before, and does nothing.
 *
 * `const {pauseTaps, pausedTaps} = useTapPause()`: call `pauseTaps()` when the content moves, and give `pausedTaps` to the
 * view around it. The user can still scroll there. The view must not contain `box-none`: browsers would press what lies in
 * it. Where a page shows its result in place, use `useContentName`.
 */
export function useTapPause() {
  const [isPaused, setIsPaused] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const pauseTaps = useCallback((ms = unreadMs) => {
    clearTimeout(timer.current)
    setIsPaused(true)
    timer.current = setTimeout(() => setIsPaused(false), ms)
  }, [])
  // The responder system would not do: in browsers it can't prevent clicks. Without `collapsable`, Android would create a
  // native view for each pause and move the content into it.
  const pausedTaps: ViewProps = {pointerEvents: isPaused ? 'box-only' : undefined, collapsable: false}
  return {pauseTaps, pausedTaps}
}
