import {useEffect, type ReactNode, type RefObject} from 'react'
import {Keyboard, KeyboardAvoidingView, StyleSheet, TextInput, type ScrollView} from 'react-native'
import {PageFieldsProvider, useNewPageFields} from './PageFields'

type AboveKeyboardProps = {
  /** The room that the content leaves for the system's bar, which the keyboard covers too. */
  inset: number
  /** Scrolls until the field in use can be seen. */
  scroll?: RefObject<ScrollView | null>
  children: ReactNode
}

/** A whole screen that ends where the keyboard begins. */
export function AboveKeyboard({inset, scroll, children}: AboveKeyboardProps) {
  const fields = useNewPageFields(scroll, true)
  useEffect(() => {
    const reveal = () => fields.reveal(TextInput.State.currentlyFocusedInput())
    const subscription = Keyboard.addListener('keyboardDidShow', reveal)
    return () => subscription.remove()
  }, [fields])
  return (
    <PageFieldsProvider value={fields}>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-inset} style={styles.screen}>
        {children}
      </KeyboardAvoidingView>
    </PageFieldsProvider>
  )
}

const styles = StyleSheet.create({screen: {flex: 1}})
