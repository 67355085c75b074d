/*
 * Moves its content by writing a CSS transition and transform straight to the element, past React.
 */
import {useImperativeHandle, useRef} from 'react'
import {View} from 'react-native'
import type {SlidingProps} from './frames'

/** Content that can be moved without rendering it again. */
export function Sliding({ref, style, children}: SlidingProps) {
  const view = useRef<View>(null)
  const moves = useRef(0)
  useImperativeHandle(
    ref,
    () => ({
      moveTo(x, y, ms) {
        const move = ++moves.current
        const element = view.current as unknown as HTMLElement | null
        if (element) {
          element.style.transition = `transform ${ms}ms cubic-bezier(0.25, 0.1, 0.25, 1)`
          element.style.transform = `translate(${x}px, ${y}px)`
        }
        // A timer stands for the end of the transition. If move 2 starts during move 1, the
        // counter is 2 when the timer of move 1 fires, so that one settles with false.
        return new Promise(settle => setTimeout(() => settle(move === moves.current), ms))
      },
    }),
    [],
  )
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  )
}
