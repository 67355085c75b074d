import {useEffect, type RefObject} from 'react'
import {Keyboard, type View} from 'react-native'

/** Closes the keyboard when an overlay appears. */
const useNoKeyboard = (_cover: RefObject<View | null>) => useEffect(() => Keyboard.dismiss(), [])

/** Phones have no keyboard focus outside text fields. */
export const hasKeyboardFocus = (_target: unknown) => false

/** The system announces new dialogs by itself. */
export const useDialogText = useNoKeyboard
export const useFocusTrap = (_cover: RefObject<View | null>, _onEscape: () => void) => {}

export {useNoKeyboard as useDialogFocus, useNoKeyboard as useHeldFocus}
