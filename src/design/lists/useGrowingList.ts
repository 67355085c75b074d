import {useState} from 'react'
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native'
import {useHasBegun} from './useHasBegun'

const rowsInSight = 10
const rowsAtOnce = 20
/** More rows are drawn long before the person reaches them. */
const ahead = 800

/** For rows or cards whose sizes nobody knows beforehand: those far from the screen are drawn only when they come near. */
export function useGrowingList() {
  const [drawn, setDrawn] = useState(rowsAtOnce)
  const hasBegun = useHasBegun()
  return {
    drawn: hasBegun ? drawn : rowsInSight,
    /** For the `onScroll` of what they lie in, with how many there are. */
    follow({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>, rows: number) {
      const {contentOffset, layoutMeasurement, contentSize} = nativeEvent
      const below = contentSize.height - contentOffset.y - layoutMeasurement.height
      const beside = contentSize.width - contentOffset.x - layoutMeasurement.width
      if (Math.max(below, beside) < ahead && drawn < rows) setDrawn(drawn + rowsAtOnce)
    },
  }
}
