import {useEffect, useRef, useState} from 'react'
import type {ViewProps} from 'react-native'

/** Milliseconds in which nobody has seen yet that something else lies under their finger. */
const unreadMs = 500

/**
 * For content that moves or appears by itself while the user taps: a touch right after that was aimed at what was there
 * before, and does nothing.
 *
 * `const {pauseTaps, pausedTaps} = useTapPause()`: call `pauseTaps()` when the content moves, and give `pausedTaps` to the
 * view around it, which must not contain `box-none`: browsers still press what lies in there. Where a page shows its
 * result in place, use `useContentName`.
 */
export function useTapPause() {
  const [isPaused, setIsPaused] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const pauseTaps = () => {
    clearTimeout(timer.current)
    setIsPaused(true)
    timer.current = setTimeout(() => setIsPaused(false), unreadMs)
  }
  // The responder system would not do: in browsers it can't prevent clicks. Without `collapsable`, Android would create a
  // native view for each pause and move the content into it.
  const pausedTaps: ViewProps = {pointerEvents: isPaused ? 'none' : undefined, collapsable: false}
  return {pauseTaps, pausedTaps}
}
