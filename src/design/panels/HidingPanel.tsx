import {useEffect, useRef, useState, type ReactNode} from 'react'
import {View} from 'react-native'
import type {SlidingHandle} from '../motion/frames'
import {Sliding} from '../motion/Sliding'

/** Hides a panel over a list while the user scrolls down fast enough. */
export class HideOnScroll {
  isShown = true
  private offset = 0
  private deltas: number[] = []
  private time = 0

  /** Returns `true` when the panel has to move. */
  onScroll(offset: number, now: number) {
    const delta = offset - this.offset
    const seconds = (now - this.time) / 1000
    const speed = seconds < 0.001 ? 0 : Math.abs(delta) / seconds
    this.offset = offset
    this.time = now
    this.deltas = [...this.deltas.slice(-1), delta]
    const [before, last] = this.deltas
    const isSteady = before !== undefined && last !== undefined && Math.sign(before) === Math.sign(last)
    const isWanted = Math.abs(delta) > 8 && (speed > 30 || isSteady)
    if (!isWanted || this.isShown === delta <= 0) return false
    this.isShown = delta <= 0
    return true
  }

  reset() {
    Object.assign(this, {isShown: true, offset: 0, deltas: []})
  }
}

/** Pass `onScroll` to the list and `isShown` to the panel. `reset` shows the panel again. */
export function useHideOnScroll() {
  const [rule] = useState(() => new HideOnScroll())
  const [isShown, setIsShown] = useState(true)
  return {
    isShown,
    onScroll(event: {nativeEvent: {contentOffset: {y: number}}}) {
      if (rule.onScroll(event.nativeEvent.contentOffset.y, Date.now())) setIsShown(rule.isShown)
    },
    reset() {
      rule.reset()
      setIsShown(true)
    },
  }
}

/** Slides up by one and a half times its height to hide. */
export function HidingPanel({isShown, children}: {isShown: boolean; children: ReactNode}) {
  const panel = useRef<SlidingHandle>(null)
  const height = useRef(0)
  useEffect(() => void panel.current?.moveTo(0, isShown ? 0 : height.current * -1.5, 300), [isShown])
  return (
    <Sliding ref={panel}>
      <View aria-hidden={!isShown} onLayout={event => (height.current = event.nativeEvent.layout.height)}>
        {children}
      </View>
    </Sliding>
  )
}
