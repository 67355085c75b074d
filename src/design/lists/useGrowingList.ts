import {useState} from 'react'
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native'
import {useAfterFirstRender} from './useAfterFirstRender'

const rowsInSight = 10
const rowsAtOnce = 20
/** Points before the end of the rendered rows at which more are added. */
const loadDistance = 800

/**
 * For rows or cards of unknown size: those far below the visible area are rendered only when the user scrolls near
 * them.
 */
export function useGrowingList() {
  const [drawn, setDrawn] = useState(rowsAtOnce)
  const isAfterFirstRender = useAfterFirstRender()
  return {
    drawn: isAfterFirstRender ? drawn : rowsInSight,
    /** Call it in `onScroll` of the scroll view, with the total number of rows. */
    follow({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>, rows: number) {
      const {contentOffset, layoutMeasurement, contentSize} = nativeEvent
      const below = contentSize.height - contentOffset.y - layoutMeasurement.height
      const beside = contentSize.width - contentOffset.x - layoutMeasurement.width
      if (Math.max(below, beside) < loadDistance && drawn < rows) setDrawn(drawn + rowsAtOnce)
    },
  }
}
