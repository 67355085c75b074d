import {useEffect, type RefObject} from 'react'
import {AccessibilityInfo, Keyboard, type View} from 'react-native'

type Target = RefObject<View | null>

/** Closes the keyboard when an overlay appears. */
const useNoKeyboard = (_cover: RefObject<View | null>) => useEffect(() => Keyboard.dismiss(), [])

/** Phones have no keyboard focus outside text fields. */
export const hasKeyboardFocus = (_target: unknown) => false

/** The system announces new dialogs by itself. */
export const useDialogText = useNoKeyboard
export const useFocusTrap = (_cover: RefObject<View | null>, _onEscape: () => void) => {}

/** Moves the focus of the screen reader. */
function moveFocus({current: view}: Target) {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus')
}

let pressed: Target | undefined

/** Remembers the control that was pressed last: no system tells where the focus of its screen reader is. */
export const rememberPressed = (control: Target) => void (pressed = control)

export const returnToPressed = () => pressed && moveFocus(pressed)

/** Moves the focus to this control when the one that was pressed has disappeared. It would jump to the top of the page. */
export const takeLostFocus = moveFocus

/** Moves the focus to the header of a section that closes. */
export const useFoldedFocus = (header: Target, isOpen: boolean) =>
  useEffect(() => (isOpen ? () => moveFocus(header) : undefined), [header, isOpen])

export {useNoKeyboard as useDialogFocus, useNoKeyboard as useHeldFocus}
