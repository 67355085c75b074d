import type {TextInput, TextInputChangeEvent} from 'react-native'

export const cursorOf = ({nativeEvent, target}: TextInputChangeEvent): number =>
  (target as unknown as HTMLInputElement).selectionEnd ?? nativeEvent.text.length

export function placeCursor(input: TextInput, at: number) {
  const element = input as unknown as HTMLInputElement
  // A browser that fills in a form writes into fields that nobody is in.
  if (element === document.activeElement) element.setSelectionRange(at, at)
}

/** In small letters the toolkit would make a field of it whose cursor no page can read or place. */
export const mailKeyboard = 'EMAIL' as 'email'
