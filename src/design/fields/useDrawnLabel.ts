import {useId} from 'react'
import {Platform} from 'react-native'

/**
 * Returns the props of an input and of the label that is drawn above it. Screen readers read the input's `aria-label`,
 * so the drawn label is hidden from them. TalkBack needs the drawn label: in a filled field it reads the text instead
 * of the `aria-label`.
 */
export function useDrawnLabel() {
  const id = useId()
  return Platform.OS === 'android'
    ? {labelProps: {id}, inputProps: {'aria-labelledby': id}}
    : {labelProps: {'aria-hidden': true}, inputProps: {}}
}
