import {useNavigation} from '@react-navigation/native'
import {startTransition, useEffect, useState} from 'react'

/** Whether the person looks at this page. What changes on it when another one comes must not hold that one up. */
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
