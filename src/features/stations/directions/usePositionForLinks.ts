import {useEffect} from 'react'
import {afterShortAbsence} from '@/platform/lifecycle'
import {position} from '@/platform/position'

/**
 * Keeps `position.present` up to date for buttons that open directions. A tap can't look for the position first, because
 * Safari blocks a page that opens after a wait.
 */
export function usePositionForLinks(): void {
  useEffect(() => {
    const find = async () => {
      // A map that follows the user keeps the position up to date by itself.
      if ((await position.isAllowed()) && !position.isFollowing) void position.find()
    }
    void find()
    // The user may have driven on with these directions.
    return afterShortAbsence.add(() => void find())
  }, [])
}
