import {useRef} from 'react'

/** Milliseconds in which nobody has seen yet that something else lies under their finger. */
const unreadMs = 500

/**
 * For content that moves or appears by itself while the user taps: a touch right after that was aimed at what was there
 * before, and does nothing.
 *
 * `const {pauseTaps, pausedTaps} = useTapPause()`: call `pauseTaps()` when the content has moved, and give `pausedTaps` to
 * the view around it. Where a page shows its result in place, use `useContentName`.
 */
export function useTapPause() {
  const movedAt = useRef(-Infinity)
  return {
    pauseTaps: () => void (movedAt.current = Date.now()),
    pausedTaps: {onStartShouldSetResponderCapture: () => Date.now() - movedAt.current < unreadMs},
  }
}
