import {useNavigation} from '@react-navigation/native'
import {startTransition, useEffect, useState} from 'react'

/**
 * Whether this page is in front. Its changes have a low priority, so that they do not delay the page that opens over
 * it.
 */
export function useIsInFront() {
  const {isFocused, addListener} = useNavigation()
  const [isInFront, tell] = useState(isFocused)
  useEffect(() => {
    const look = () => startTransition(() => tell(isFocused()))
    look()
    const ends = [addListener('focus', look), addListener('blur', look)]
    return () => ends.forEach(end => end())
  }, [isFocused, addListener])
  return isInFront
}
