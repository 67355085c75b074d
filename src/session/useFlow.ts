import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import type {Flow} from './perFlow'

/** Returns the draft of a page, and makes it current again when the user comes back to the page. */
export const useFlow = <T>(flow: Flow<T>): T => useHeld(flow, flow)

/**
 * Like `useFlow`, for the first page of a flow: creates a new draft. It becomes current as soon as the page is in front,
 * because others may have opened over the page before it was rendered.
 */
export const useNewFlow = <T>(flow: Flow<T>): T => useHeld(flow, flow.make)

function useHeld<T>({take}: Flow<T>, hold: () => T): T {
  const [mine] = useState(hold)
  useFocusEffect(useCallback(() => void take(mine), [take, mine]))
  return mine
}
