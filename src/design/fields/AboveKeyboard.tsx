import {useEffect, type ReactNode, type RefObject} from 'react'
import {Keyboard, KeyboardAvoidingView, StyleSheet, TextInput, type ScrollView} from 'react-native'

type AboveKeyboardProps = {
  /** The room that the content leaves for the system's bar, which the keyboard covers too. */
  inset: number
  /** Scrolls until the field in use can be seen. */
  scroll?: RefObject<ScrollView | null>
  children: ReactNode
}

/** A whole screen that ends where the keyboard begins. */
export function AboveKeyboard({inset, scroll, children}: AboveKeyboardProps) {
  useEffect(() => {
    const subscription = Keyboard.addListener('keyboardDidShow', () => revealField(scroll?.current))
    return () => subscription.remove()
  }, [scroll])
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-inset} style={styles.screen}>
      {children}
    </KeyboardAvoidingView>
  )
}

function revealField(scroll: ScrollView | null | undefined) {
  const field = TextInput.State.currentlyFocusedInput()?.getBoundingClientRect()
  const frame = scroll?.getNativeScrollRef()
  if (!field || !frame) return
  const hidden = field.bottom + 24 - frame.getBoundingClientRect().bottom
  if (hidden > 0) scroll?.scrollTo({y: frame.scrollTop + hidden})
}

const styles = StyleSheet.create({screen: {flex: 1}})
