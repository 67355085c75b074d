import {useEffect} from 'react'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {useTapPause} from './useTapPause'

/**
 * Returns props for the buttons of a page, dialog or sheet that opens by itself: a tap right then was meant for what lay
 * there before.
 */
export function useArrivalPause() {
  const {pauseTaps, pausedTaps} = useTapPause()
  const arrive = useEffectEvent(pauseTaps)
  useEffect(arrive, [arrive])
  return pausedTaps
}
