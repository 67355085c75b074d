import {useEffect, useEffectEvent, useRef, useState, type ReactNode} from 'react'
import {PanResponder, StyleSheet, View} from 'react-native'
import type {SlidingHandle} from './frames'
import {kitDisabledFill, kitWhite} from './palette'
import {Sliding} from './Sliding'
import {Tap} from './Tap'

type SlidingPanelProps = {
  /** How much of it is to be seen at rest, from the lowest to the highest. */
  heights: readonly number[]
  /** At which of them it stands. */
  stop: number
  onStop: (stop: number) => void
  /** What a screen reader calls it. */
  label: string
  /** Stays above the handle's content and is pulled with it. */
  header?: ReactNode
  /** Fills the panel; a list scrolls by itself. */
  children: ReactNode
}

/** Lies over the lower part of a map, and is pulled up and down by its upper edge. */
export function SlidingPanel({heights, stop, onStop, label, header, children}: SlidingPanelProps) {
  const sliding = useRef<SlidingHandle>(null)
  const highest = heights.at(-1)!
  const restAt = (index: number) => highest - heights[index]!
  const settle = useEffectEvent((ms: number) => void sliding.current?.moveTo(0, restAt(stop), ms))
  const wasShown = useRef(false)
  useEffect(() => {
    settle(wasShown.current ? 250 : 0)
    wasShown.current = true
  }, [stop, highest])

  const drag = useRef({stop, heights, onStop})
  useEffect(() => void (drag.current = {stop, heights, onStop}))
  const [responder] = useState(() => {
    const from = () => drag.current.heights.at(-1)! - drag.current.heights[drag.current.stop]!
    const within = (y: number) => Math.max(0, Math.min(y, drag.current.heights.at(-1)! - drag.current.heights[0]!))
    return PanResponder.create({
      onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.abs(dy) > 6 && Math.abs(dy) > Math.abs(dx),
      onPanResponderMove: (_, {dy}) => void sliding.current?.moveTo(0, within(from() + dy), 0),
      onPanResponderRelease: (_, {dy, vy}) => release(from() + dy + vy * 200),
      onPanResponderTerminate: (_, {dy}) => release(from() + dy),
    })
    /** Goes on to the nearest rest, a quick pull further than a slow one. */
    function release(y: number) {
      const {heights: all, stop: before} = drag.current
      const shown = all.at(-1)! - within(y)
      const nearest = all.reduce(
        (best, height, index) => (Math.abs(height - shown) < Math.abs(all[best]! - shown) ? index : best),
        0,
      )
      if (nearest === before) settleAt(nearest)
      else drag.current.onStop(nearest)
    }
    function settleAt(index: number) {
      const {heights: all} = drag.current
      void sliding.current?.moveTo(0, all.at(-1)! - all[index]!, 250)
    }
  })

  const isHighest = stop === heights.length - 1
  return (
    <View style={[styles.place, {height: highest}]}>
      <Sliding ref={sliding} style={styles.fill}>
        <View role="region" aria-label={label} style={styles.panel}>
          <View {...responder.panHandlers}>
            <Tap
              onPress={() => onStop(isHighest ? 0 : heights.length - 1)}
              label={isHighest ? 'Bajar la lista' : 'Subir la lista'}
              expanded={isHighest}
              style={styles.grip}
            >
              <View style={styles.handle} />
            </Tap>
            {header}
          </View>
          {/* What lies below the screen's edge can still be scrolled to. */}
          <View style={[styles.fill, {paddingBottom: restAt(stop)}]}>{children}</View>
        </View>
      </Sliding>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'box-none'},
  fill: {flex: 1},
  panel: {
    flex: 1,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: kitWhite,
    boxShadow: '0 -2px 12px rgba(12, 18, 45, 0.12)',
  },
  grip: {height: 30, alignItems: 'center', justifyContent: 'center'},
  handle: {width: 40, height: 4, borderRadius: 2, backgroundColor: kitDisabledFill},
})
