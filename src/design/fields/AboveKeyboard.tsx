import {useEffect, type ReactNode, type RefObject} from 'react'
import {Keyboard, KeyboardAvoidingView, StyleSheet, TextInput, type ScrollView} from 'react-native'
import {PageFieldsProvider, useNewPageFields} from './PageFields'

type AboveKeyboardProps = {
  /** Height of the safe area at the bottom, which the keyboard covers, too. */
  inset: number
  /** Scrolls until the focused field is visible. */
  scroll?: RefObject<ScrollView | null>
  hasFoot?: boolean
  children: ReactNode
}

/** Phones always leave enough room, because the app stays upright. */
export const minContentHeight = 0

/** Ends the page at the top of the keyboard. */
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
