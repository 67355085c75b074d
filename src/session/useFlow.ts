import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import type {Flow} from './perFlow'

/** What a page is about: whoever comes back to it goes on with that. */
export const useFlow = <T>(flow: Flow<T>): T => useHeld(flow, flow)

/** The same for the page with which it begins. */
export const useNewFlow = <T>(flow: Flow<T>): T => useHeld(flow, flow.begin)

function useHeld<T>({take}: Flow<T>, hold: () => T): T {
  const [mine] = useState(hold)
  useFocusEffect(useCallback(() => void take(mine), [take, mine]))
  return mine
}
