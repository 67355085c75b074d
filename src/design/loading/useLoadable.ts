import {NavigationContext} from '@react-navigation/native'
import {useContext, useEffect, useState} from 'react'
import {afterAbsence} from '@/platform/lifecycle'
import {Loadable, type Fetch} from './Loadable'

/** Loads with the page, and again for whoever takes the app up after a while. Pass the same function each time. */
export function useFresh(load: () => unknown) {
  useEffect(() => void load(), [load])
  useReturn(load)
}

/** Runs for whoever takes the app up after a while, as soon as they look at this page. */
export function useReturn(load: () => unknown) {
  const page = useContext(NavigationContext)
  useEffect(() => {
    let isDue = false
    const look = () => {
      if (!isDue || page?.isFocused() === false) return
      isDue = false
      void load()
    }
    const comeBack = () => {
      isDue = true
      look()
    }
    const ends = [afterAbsence.add(comeBack), page?.addListener('focus', look)]
    return () => ends.forEach(end => end?.())
  }, [page, load])
}

/** What only this page shows: fetched with it, and kept fresh as long as it is open. */
export function useLoadable<T>(fetch: Fetch<T>): Loadable<T> {
  const [loadable] = useState(() => new Loadable(fetch))
  useFresh(loadable.load)
  return loadable
}
