import {useEffect, type RefObject} from 'react'
import {Keyboard, type View} from 'react-native'

/** What covers a screen takes the keyboard away from it. */
const useNoKeyboard = (_cover: RefObject<View | null>) => useEffect(() => Keyboard.dismiss(), [])

/** Keys have no place of their own on a phone. */
export const hasKeyboardFocus = (_target: unknown) => false

/** The system reads out by itself what has come. */
export const useDialogText = useNoKeyboard
export const useFocusTrap = (_cover: RefObject<View | null>, _onEscape: () => void) => {}

export {useNoKeyboard as useDialogFocus, useNoKeyboard as useHeldFocus}
