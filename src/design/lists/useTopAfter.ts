import {useEffect, useRef} from 'react'
import type {ScrollView} from 'react-native'

/** Returns a ref for the scroll view of a search's results, which begins at the top again after each `query`. */
export function useTopAfter(query: string) {
  const results = useRef<ScrollView>(null)
  useEffect(() => results.current?.scrollTo({y: 0, animated: false}), [query])
  return results
}
