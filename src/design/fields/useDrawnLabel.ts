import {useId} from 'react'
import {Platform} from 'react-native'

/**
 * Returns the props of an input and of the label that is drawn above it. Screen readers say the input's own `aria-label`,
 * and would read the drawn one again. TalkBack however replaces the `aria-label` by the text that has been typed.
 */
export function useDrawnLabel() {
  const id = useId()
  return Platform.OS === 'android'
    ? {labelProps: {id}, inputProps: {'aria-labelledby': id}}
    : {labelProps: {'aria-hidden': true}, inputProps: {}}
}
