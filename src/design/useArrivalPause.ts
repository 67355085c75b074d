import {useEffect} from 'react'
import {useTapPause} from './useTapPause'

/**
 * Returns props for the buttons of a page, dialog or sheet that opens by itself: a tap right then was meant for what lay
 * there before.
 */
export function useArrivalPause() {
  const {pauseTaps, pausedTaps} = useTapPause()
  useEffect(() => pauseTaps(), [pauseTaps])
  return pausedTaps
}
