import {NavigationContext} from '@react-navigation/native'
import {useContext, useEffect, useState} from 'react'
import {afterAbsence, afterLifecycleChange, type LifecycleState} from '@/platform/lifecycle'
import {Loadable, type Fetch} from './Loadable'

/**
 * Loads when the page opens, and again when the user returns to the app after a while. `load` must be the same function
 * at each render.
 */
export function useFresh(load: () => unknown) {
  useEffect(() => void load(), [load])
  useReturn(load)
}

/** Milliseconds. A flow may open its next page as soon as the previous one has closed. */
const arrivalMs = 300

/** Runs when the user returns to the app after a while, as soon as this page is in front. */
export function useReturn(load: () => unknown) {
  const page = useContext(NavigationContext)
  useEffect(() => {
    let isDue = false
    let timer: ReturnType<typeof setTimeout> | undefined
    const look = () => {
      if (!isDue || page?.isFocused() === false) return
      isDue = false
      void load()
    }
    const comeBack = () => {
      isDue = true
      look()
    }
    // In the wallet, loading may ask for the PIN, which would cover a receipt that opens just now.
    const arrive = () => {
      clearTimeout(timer)
      if (isDue) timer = setTimeout(look, arrivalMs)
    }
    const ends = [afterAbsence.add(comeBack), page?.addListener('focus', arrive), () => clearTimeout(timer)]
    return () => ends.forEach(end => end?.())
  }, [page, load])
}

/**
 * Runs each time the user is back on this page: from another app, another page or a dialog. For data that these change;
 * `useReturn` is enough for all other data. `load` is called with the time of the return, and must be the same function at
 * each render.
 */
export function useEachReturn(load: (returnedAt: number) => unknown) {
  const page = useContext(NavigationContext)
  useEffect(() => {
    let hasLeft = false
    let timer: ReturnType<typeof setTimeout> | undefined
    const leave = () => {
      hasLeft = true
    }
    const follow = (state: LifecycleState) => {
      if (state === 'paused') leave()
      if (state === 'resumed') comeBack()
    }
    const comeBack = () => {
      clearTimeout(timer)
      const returnedAt = Date.now()
      timer = setTimeout(() => {
        if (!hasLeft || page?.isFocused() === false) return
        hasLeft = false
        void load(returnedAt)
      }, arrivalMs)
    }
    const ends = [
      afterLifecycleChange.add(follow),
      page?.addListener('blur', leave),
      page?.addListener('focus', comeBack),
      () => clearTimeout(timer),
    ]
    return () => ends.forEach(end => end?.())
  }, [page, load])
}

/** Loads data that only this page shows, and keeps it up to date while the page is open. */
export function useLoadable<T>(fetch: Fetch<T>): Loadable<T> {
  const [loadable] = useState(() => new Loadable(fetch))
  useFresh(loadable.load)
  return loadable
}
