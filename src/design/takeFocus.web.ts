import {useEffect, type RefObject} from 'react'
import type {View} from 'react-native'

/** What covers a screen takes the focus: otherwise the Enter key would press the covered button once more. */
export function useTakeFocus(cover: RefObject<View | null>) {
  useEffect(() => {
    const before = document.activeElement
    const element = cover.current as unknown as HTMLElement | null
    if (element && !element.contains(before)) element.focus({preventScroll: true})
    return () => {
      // A text field would bring the phone's keyboard up again.
      if (before instanceof HTMLElement && !before.matches('input, textarea')) before.focus({preventScroll: true})
    }
  }, [cover])
}
