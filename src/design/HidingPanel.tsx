import {useEffect, useState, type ReactNode} from 'react'
import {Animated, Easing} from 'react-native'
import {screenSize} from './screen'

/** Decides when a panel over a list gives way: while the person scrolls down with some speed. */
export class HideOnScroll {
  isShown = true
  private offset = 0
  private deltas: number[] = []
  private time = 0

  /** True when the panel has to move. */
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

/** `onScroll` goes to the list, `isShown` to the panel; `reset` brings the panel back. */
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

/** Slides up out of sight by one and a half of its own height. */
export function HidingPanel({isShown, children}: {isShown: boolean; children: ReactNode}) {
  const [hidden] = useState(() => new Animated.Value(0))
  const [height, setHeight] = useState(() => screenSize().height)
  useEffect(() => {
    Animated.timing(hidden, {
      toValue: isShown ? 0 : 1,
      duration: 300,
      easing: Easing.inOut(Easing.ease),
      useNativeDriver: false,
    }).start()
  }, [hidden, isShown])
  const translateY = Animated.multiply(hidden, height * -1.5)
  return (
    <Animated.View
      aria-hidden={!isShown}
      onLayout={event => setHeight(event.nativeEvent.layout.height)}
      style={{transform: [{translateY}]}}
    >
      {children}
    </Animated.View>
  )
}
