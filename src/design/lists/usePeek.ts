import {NavigationContext} from '@react-navigation/native'
import {useContext, useEffect, useRef, type RefObject} from 'react'
import {
  StyleSheet,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  type ViewStyle,
} from 'react-native'
import {useTapPause} from '../useTapPause'

/** Milliseconds that the row needs for a movement, at most. */
const movingMs = 1000

/**
 * Moves a row a little if it continues to the right, to show this, unless the user has scrolled it already:
 * `<CardRow {...usePeek(styles.row)}>`, with the style of its content. A tap on the moving row only stops it.
 */
export function usePeek(style: ViewStyle) {
  const page = useContext(NavigationContext)
  const row: RefObject<ScrollView | null> = useRef(null)
  const place = useRef(0)
  const rowWidth = useRef(0)
  const contentWidth = useRef(0)
  const timers = useRef<ReturnType<typeof setTimeout>[]>([])
  const {pauseTaps, pausedTaps} = useTapPause()
  const isMoving = !!pausedTaps.pointerEvents
  const stop = () => timers.current.forEach(clearTimeout)
  useEffect(() => {
    const peek = () => {
      if (page?.isFocused() === false || contentWidth.current <= rowWidth.current) return stop()
      pauseTaps(movingMs)
      row.current?.scrollToEnd({animated: true})
    }
    const goBack = () => {
      pauseTaps(movingMs)
      row.current?.scrollTo({x: 0, animated: true})
    }
    timers.current = [setTimeout(peek, 2000), setTimeout(goBack, 4000)]
    return stop
  }, [page, pauseTaps])
  return {
    ref: row,
    // Not for the row itself: on an iPhone the user could not drag it then.
    contentContainerStyle: [style, isMoving && styles.paused],
    onLayout: ({nativeEvent}: LayoutChangeEvent) => {
      rowWidth.current = nativeEvent.layout.width
    },
    onContentSizeChange: (width: number) => {
      contentWidth.current = width
    },
    scrollEventThrottle: 16,
    onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
      place.current = nativeEvent.contentOffset.x
    },
    onScrollBeginDrag: stop,
    onTouchStart: () => {
      stop()
      if (isMoving) row.current?.scrollTo({x: place.current, animated: false})
    },
  }
}

// React Native Web only supports "box-only" in styles from `StyleSheet.create`.
const styles = StyleSheet.create({paused: {pointerEvents: 'box-only'}})
