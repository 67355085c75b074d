import {useEffect} from 'react'
import {afterShortAbsence} from '@/platform/lifecycle'
import {position} from '@/platform/position'

/**
 * Keeps `position.latest` up to date for buttons that open directions. A tap can't look for the position first, because
 * Safari blocks a page that opens after a wait.
 */
export function usePositionForLinks(): void {
  useEffect(() => {
    const recall = () => void position.recall()
    recall()
    // The user may have driven on with these directions.
    return afterShortAbsence.add(recall)
  }, [])
}
