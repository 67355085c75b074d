import {useEffect, useRef, useState, type ReactNode} from 'react'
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

type Drag = Pick<SlidingPanelProps, 'heights' | 'stop' | 'onStop'> & {move: SlidingHandle['moveTo']}

/** Follows the finger, and goes on to the nearest rest when it lets go. */
class PanelDrag {
  private panel: Drag | undefined

  readonly handlers = PanResponder.create({
    onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.abs(dy) > 6 && Math.abs(dy) > Math.abs(dx),
    onPanResponderMove: (_, {dy}) => void this.panel?.move(0, this.highest - this.shown(dy), 0),
    // A quick pull carries further than a slow one.
    onPanResponderRelease: (_, {dy, vy}) => this.release(dy + vy * 200),
    onPanResponderTerminate: (_, {dy}) => this.release(dy),
  }).panHandlers

  follow(panel: Drag) {
    this.panel = panel
  }

  private get highest() {
    return this.panel?.heights.at(-1) ?? 0
  }

  private shown(pulled: number) {
    const {heights = [0], stop = 0} = this.panel ?? {}
    return Math.max(heights[0]!, Math.min(heights[stop]! - pulled, this.highest))
  }

  private release(pulled: number) {
    if (!this.panel) return
    const {heights, stop, onStop, move} = this.panel
    const shown = this.shown(pulled)
    const distance = (index: number) => Math.abs(heights[index]! - shown)
    const nearest = heights.reduce((best, _, index) => (distance(index) < distance(best) ? index : best), 0)
    if (nearest === stop) void move(0, this.highest - heights[stop]!, 250)
    else onStop(nearest)
  }
}

/** Lies over the lower part of a map, and is pulled up and down by its upper edge. */
export function SlidingPanel({heights, stop, onStop, label, header, children}: SlidingPanelProps) {
  const sliding = useRef<SlidingHandle>(null)
  const highest = heights.at(-1)!
  const hidden = highest - heights[stop]!
  const wasShown = useRef(false)
  useEffect(() => {
    void sliding.current?.moveTo(0, hidden, wasShown.current ? 250 : 0)
    wasShown.current = true
  }, [hidden])

  const [drag] = useState(() => new PanelDrag())
  useEffect(() => drag.follow({heights, stop, onStop, move: (...to) => sliding.current!.moveTo(...to)}))

  const isHighest = stop === heights.length - 1
  return (
    <View style={[styles.place, {height: highest}]}>
      <Sliding ref={sliding} style={styles.fill}>
        <View role="region" aria-label={label} style={styles.panel}>
          <View {...drag.handlers}>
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
          <View style={[styles.fill, {paddingBottom: hidden}]}>{children}</View>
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
