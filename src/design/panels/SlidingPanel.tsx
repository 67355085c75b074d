import {createContext, useContext, useEffect, useLayoutEffect, useMemo, useRef, useState, type ReactNode} from 'react'
import {
  PanResponder,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type PanResponderGestureState,
  type ScrollView,
} from 'react-native'
import {clipped} from './clipped'
import type {SlidingHandle} from '../motion/frames'
import {kitDisabledFill, kitWhite} from '../palette'
import {Sliding} from '../motion/Sliding'
import {Tap} from '../Tap'
import {useEffectEvent} from '@/platform/useEffectEvent'

type SlidingPanelProps = {
  /** Visible heights at which the panel can rest, in ascending order. */
  heights: readonly number[]
  /** Index of the current height. */
  stop: number
  onStop: (stop: number) => void
  /** Called while the panel moves, with 0 at the lowest and 1 at the highest position. */
  onMove?: (position: number) => void
  /** Replaces opening and closing the panel by a tap. Null disables taps. */
  onHandleTap?: (() => void) | null
  /** Name for screen readers. */
  label: string
  /** Fixed content at the top, by which the panel can be dragged, too. */
  header?: ReactNode
  /** Fills the panel. A list scrolls by itself. */
  children: ReactNode
}

type Drag = Pick<SlidingPanelProps, 'heights' | 'stop' | 'onStop' | 'onMove'> & {
  /** Moves the panel with the touch. `below` is the height of the part below the edge of the screen. */
  pull: (below: number) => void
  /** Moves the panel to its resting height. */
  rest: () => void
}

const isUpOrDown = ({dx, dy}: PanResponderGestureState) => Math.abs(dy) > 6 && Math.abs(dy) > Math.abs(dx)

/** Follows the touch, and moves to the nearest resting height when it ends. */
class PanelDrag {
  private panel: Drag | undefined
  /** Scroll offset of a list that moves together with the panel. */
  private listOffset: number | undefined

  noteList(offset?: number) {
    this.listOffset = offset
  }

  get hasList() {
    return this.listOffset !== undefined
  }

  /** Whether the user drags the panel. Stays `true` for a moment after that: releasing the mouse is also a click. */
  isPulled = false

  private readonly pull = {
    onPanResponderGrant: () => void (this.isPulled = true),
    onPanResponderMove: (_: unknown, {dy}: PanResponderGestureState) => {
      this.panel?.pull(this.highest - this.shown(dy))
      this.tell(this.positionOf(this.shown(dy)))
    },
    // A fast drag carries the panel further than a slow one.
    onPanResponderRelease: (_: unknown, {dy, vy}: PanResponderGestureState) => this.release(dy + vy * 200),
    onPanResponderTerminate: (_: unknown, {dy}: PanResponderGestureState) => this.release(dy),
  }

  readonly handlers = PanResponder.create({
    onMoveShouldSetPanResponder: (_, gesture) => isUpOrDown(gesture),
    ...this.pull,
  }).panHandlers

  readonly contentHandlers = PanResponder.create({
    onMoveShouldSetPanResponderCapture: (_, gesture) => isUpOrDown(gesture) && this.takesFromList(gesture.dy),
    ...this.pull,
  }).panHandlers

  private takesFromList(pulled: number) {
    const {heights = [], stop = 0} = this.panel ?? {}
    if (this.listOffset === undefined) return false
    return stop < heights.length - 1 || (pulled > 0 && this.listOffset <= 0)
  }

  follow(panel: Drag) {
    this.panel = panel
  }

  private position = 0
  private glide: ReturnType<typeof setInterval> | undefined

  private positionOf(shown: number) {
    const lowest = this.panel?.heights[0] ?? 0
    return (shown - lowest) / (this.highest - lowest || 1)
  }

  private tell(position: number) {
    clearInterval(this.glide)
    this.position = position
    this.panel?.onMove?.(position)
  }

  /** Reports the positions of an automatic move to `onMove` in small steps. */
  goTo(shown: number) {
    if (!this.panel?.onMove) return
    const from = this.position
    const way = this.positionOf(shown) - from
    let step = 0
    clearInterval(this.glide)
    if (!way) return
    this.glide = setInterval(() => {
      this.position = from + (way * ++step) / 10
      this.panel?.onMove?.(this.position)
      if (step === 10) clearInterval(this.glide)
    }, 25)
  }

  stopTelling() {
    clearInterval(this.glide)
  }

  private get highest() {
    return this.panel?.heights.at(-1) ?? 0
  }

  private shown(pulled: number) {
    const {heights = [0], stop = 0} = this.panel ?? {}
    return Math.max(heights[0]!, Math.min(heights[stop]! - pulled, this.highest))
  }

  private release(pulled: number) {
    setTimeout(() => (this.isPulled = false))
    if (!this.panel) return
    const {heights, stop, onStop, rest} = this.panel
    const shown = this.shown(pulled)
    const distance = (index: number) => Math.abs(heights[index]! - shown)
    const nearest = heights.reduce((best, _, index) => (distance(index) < distance(best) ? index : best), 0)
    if (nearest === stop) {
      rest()
      this.goTo(heights[stop]!)
    } else onStop(nearest)
  }
}

const PanelList = createContext<{isHighest: boolean; drag?: PanelDrag}>({isHighest: true})

/**
 * Returns props for a list inside the panel that is dragged together with it: the list scrolls once the panel is at its
 * highest position, and dragging it down from its top moves the panel down. `<ScrollView {...usePanelList()}>`
 *
 * The list returns to its top when the panel leaves that position, and when `query` changes: the place, order and filters
 * of the list as a text. A list with its own `ref` stays where it is.
 */
export function usePanelList(query?: string) {
  const {isHighest, drag} = useContext(PanelList)
  const list = useRef<ScrollView>(null)
  // A cleanup, because it runs before the panel hides the list: hidden lists can't be scrolled.
  useLayoutEffect(
    () => () => {
      if (!list.current) return
      list.current.scrollTo({y: 0, animated: false})
      drag?.noteList(0)
    },
    [query, isHighest, drag],
  )
  useEffect(() => {
    if (!drag) return
    drag.noteList(0)
    return () => drag.noteList()
  }, [drag])
  return {
    ref: list,
    scrollEnabled: isHighest,
    scrollEventThrottle: 16,
    bounces: false,
    keyboardShouldPersistTaps: 'handled' as const,
    onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => drag?.noteList(nativeEvent.contentOffset.y),
  }
}

/** A panel over the lower part of a map, which the user drags up and down. */
export function SlidingPanel({heights, stop, onStop, onMove, onHandleTap, label, header, children}: SlidingPanelProps) {
  const sliding = useRef<SlidingHandle>(null)
  const highest = heights.at(-1)!
  const hidden = highest - heights[stop]!
  // Height of the part below the edge of the screen. It only grows once the panel has arrived: until then the list fills
  // the panel.
  const [below, setBelow] = useState(hidden)
  const moveTo = async (place: number, ms: number) => {
    if (await sliding.current?.moveTo(0, place, ms)) setBelow(place)
  }
  const wasShown = useRef(false)
  const rest = useEffectEvent(() => moveTo(hidden, wasShown.current ? 250 : 0))
  // Before the first frame, which would otherwise show the panel at its highest position.
  useLayoutEffect(() => {
    void rest()
    wasShown.current = true
  }, [hidden])

  const [drag] = useState(() => new PanelDrag())
  useEffect(() => drag.follow({heights, stop, onStop, onMove, pull: place => void moveTo(place, 0), rest}))

  useEffect(() => drag.goTo(highest - hidden), [drag, highest, hidden])
  useEffect(() => () => drag.stopTelling(), [drag])

  const isHighest = stop === heights.length - 1
  const toggle = () => onStop(isHighest ? 0 : heights.length - 1)
  const tapHandle = onHandleTap === undefined ? toggle : onHandleTap
  const list = useMemo(() => ({isHighest, drag}), [isHighest, drag])
  // The mouse wheel scrolls without dragging.
  const wheel: object = {
    onWheel: ({deltaY}: {deltaY: number}) => {
      if (deltaY > 0 && !isHighest && drag.hasList) onStop(heights.length - 1)
    },
  }
  return (
    <View style={[styles.place, clipped, {height: highest + shadowRoom}]}>
      <Sliding ref={sliding} style={styles.fill}>
        <View role="region" aria-label={label} style={styles.panel}>
          <View {...drag.handlers}>
            <Tap
              onPress={tapHandle && (() => drag.isPulled || tapHandle())}
              label={!tapHandle ? 'Lista' : isHighest ? 'Bajar la lista' : 'Subir la lista'}
              expanded={isHighest}
              style={styles.grip}
            >
              <View style={styles.handle} />
            </Tap>
            {header}
          </View>
          {/* The padding lets the user scroll to content below the edge of the screen. */}
          <View {...drag.contentHandlers} {...wheel} style={[styles.fill, {paddingBottom: Math.min(below, hidden)}]}>
            <PanelList value={list}>{children}</PanelList>
          </View>
        </View>
      </Sliding>
    </View>
  )
}

const shadowRoom = 16

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0, bottom: 0, paddingTop: shadowRoom, pointerEvents: 'box-none'},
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
