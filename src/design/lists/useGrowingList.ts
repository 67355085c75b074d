import {useState} from 'react'
import type {NativeScrollEvent, NativeSyntheticEvent} from 'react-native'
import {useHasBegun} from './useHasBegun'

const rowsInSight = 10
const rowsAtOnce = 20
/** More rows are drawn long before the person reaches them. */
const ahead = 800

/** For rows whose heights nobody knows beforehand: those far below the screen are drawn only when they come near. */
export function useGrowingList() {
  const [drawn, setDrawn] = useState(rowsAtOnce)
  const hasBegun = useHasBegun()
  return {
    drawn: hasBegun ? drawn : rowsInSight,
    /** For the page's `onScroll`, with how many rows there are. */
    follow({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>, rows: number) {
      const {contentOffset, layoutMeasurement, contentSize} = nativeEvent
      const isNearEnd = contentOffset.y + layoutMeasurement.height + ahead > contentSize.height
      if (isNearEnd && drawn < rows) setDrawn(drawn + rowsAtOnce)
    },
  }
}
