import {useEffect, useRef, type RefObject} from 'react'
import type {ScrollView} from 'react-native'

/**
 * Moves a row a little to show that it continues to the right, unless the user has scrolled it already:
 * `<CardRow {...usePeek()}>`.
 */
export function usePeek() {
  const row: RefObject<ScrollView | null> = useRef(null)
  const timers = useRef<ReturnType<typeof setTimeout>[]>([])
  const stop = () => timers.current.forEach(clearTimeout)
  useEffect(() => {
    timers.current = [
      setTimeout(() => row.current?.scrollToEnd({animated: true}), 2000),
      setTimeout(() => row.current?.scrollTo({x: 0, animated: true}), 4000),
    ]
    return stop
  }, [])
  return {ref: row, onScrollBeginDrag: stop, onTouchStart: stop}
}
