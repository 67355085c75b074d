/*
 * Shows a bar with one button at its right end, which takes the focus from the field in
 * `focusNode` so that the keyboard closes.
 */
import type {RefObject} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitKeyboardBarBlue, kitKeyboardBarGrey} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'
import type {TextFieldHandle} from '../TextField'

/** A bar that closes the keyboard, for keyboards without a key for that. */
export function KeyboardDoneBar({focusNode}: {focusNode: RefObject<TextFieldHandle | null>}) {
  const close = () => {
    // Does nothing when the ref is empty or its field no longer has the focus.
    if (focusNode.current?.isFocused()) focusNode.current.blur()
  }
  return (
    <View style={styles.bar}>
      <Tap onPress={close} style={styles.button}>
        <Text style={mediumTextStyle(kitKeyboardBarBlue, {size: 17})}>Aceptar</Text>
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {alignItems: 'flex-end', paddingVertical: 4, backgroundColor: kitKeyboardBarGrey},
  button: {paddingVertical: 8, paddingRight: 24, paddingLeft: 24},
})
