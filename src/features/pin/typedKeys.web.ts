import type {KeyboardEvent} from 'react'
import type {ViewProps} from 'react-native'

/** Lets the user type the PIN on a keyboard. */
export function typedKeys(onKey: (key: string) => void): ViewProps {
  const listen: object = {
    onKeyDown({key, repeat}: KeyboardEvent) {
      if (repeat) return
      if (/^\d$/.test(key)) onKey(key)
      if (key === 'Backspace') onKey('<')
    },
  }
  return listen
}
