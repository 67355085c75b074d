import type {TextInput, TextInputChangeEvent} from 'react-native'

export const cursorOf = ({nativeEvent, target}: TextInputChangeEvent): number =>
  (target as unknown as HTMLInputElement).selectionEnd ?? nativeEvent.text.length

export function placeCursor(input: TextInput, at: number) {
  const element = input as unknown as HTMLInputElement
  // Autofill also changes fields that are not focused.
  if (element === document.activeElement) element.setSelectionRange(at, at)
}

/**
 * React Native Web turns `email` into `<input type="email">`, whose cursor can't be read or set. Upper case avoids
 * that, and browsers show the same keyboard.
 */
export const mailKeyboard = 'EMAIL' as 'email'
