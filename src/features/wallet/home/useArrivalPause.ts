import {useEffect} from 'react'
import {useTapPause} from '@/design/useTapPause'
import {useEffectEvent} from '@/platform/useEffectEvent'

/**
 * Returns props for the buttons of a page or sheet that opens by itself: a tap right then was meant for the wallet's
 * home, which lay there before.
 */
export function useArrivalPause() {
  const {pauseTaps, pausedTaps} = useTapPause()
  const arrive = useEffectEvent(pauseTaps)
  useEffect(arrive, [arrive])
  return pausedTaps
}
