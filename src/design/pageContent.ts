import {useRoute} from '@react-navigation/native'
import {useLayoutEffect} from 'react'
import {hook} from '@/values/hook'

let changes = 0

/** The number of the last change, by the key of the route. */
const contents = new Map<string, number>()

export const contentOf = (key = '') => contents.get(key)

export const afterContentChange = hook()

/**
 * For a page or dialog that shows its result in place, with other buttons where the user has just tapped: each change of
 * `name` counts as a new page, so that the second half of a double tap is ignored.
 */
export function useContentName(name: string) {
  const {key} = useRoute()
  useLayoutEffect(() => {
    contents.set(key, ++changes)
    void afterContentChange.run()
    return () => void contents.delete(key)
  }, [key, name])
}
