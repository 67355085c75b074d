import {useEffect, type ReactNode} from 'react'
import {View} from 'react-native'
import {useKeyboardHeight} from './useKeyboardHeight'

/** A whole screen that ends where the keyboard begins. */
export function AboveKeyboard({children}: {inset: number; scroll?: unknown; children: ReactNode}) {
  const covered = useKeyboardHeight()
  useEffect(() => {
    if (!covered) return
    // The browser may have pushed the page up to show the field; the page makes room by itself.
    window.scrollTo(0, 0)
    document.activeElement?.scrollIntoView({block: 'nearest'})
  }, [covered])
  return <View style={{flex: 1, paddingBottom: covered}}>{children}</View>
}
