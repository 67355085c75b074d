/*
 * Derives whether the keyboard is open from the height that its show and hide events report.
 */
import {useEffect, useState} from 'react'
import {Keyboard} from 'react-native'

export const useIsKeyboardOpen = () => useKeyboardHeight() > 0

/** Returns the height of the keyboard, or 0 while it is closed. */
export function useKeyboardHeight(): number {
  // A component that mounts while the keyboard is open sees 0 until the next event.
  const [height, setHeight] = useState(0)
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({endCoordinates}) => setHeight(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ]
    return () => subscriptions.forEach(subscription => subscription.remove())
  }, [])
  return height
}
