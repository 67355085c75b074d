import type {KeyboardEvent} from 'react'
import type {ViewProps} from 'react-native'

/** Whoever has a keyboard types the PIN on it. */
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
