/*
 * Reads the cursor position from a change event and sets it on the native input.
 */
import type {TextInput, TextInputChangeEvent} from 'react-native'

/** Returns the cursor position after a change. */
export function cursorOf({nativeEvent}: TextInputChangeEvent): number {
  // Without a selection, the end of the text counts.
  const {text, selection} = nativeEvent as {text: string; selection?: {end: number}}
  return selection?.end ?? text.length
}

export const placeCursor = (input: TextInput, at: number) => input.setSelection(at, at)

export const mailKeyboard = 'email'
