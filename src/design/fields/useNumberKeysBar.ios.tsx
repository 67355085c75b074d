import {useId} from 'react'
import {InputAccessoryView, Keyboard, StyleSheet, Text, View} from 'react-native'
import {kitKeyboardBarBlue, kitKeyboardBarGrey} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'

/** The numeric keyboard of iOS has no key that closes it, so the system shows this bar above it. */
export function useNumberKeysBar() {
  const id = useId()
  const bar = (
    <InputAccessoryView nativeID={id}>
      <View style={styles.bar}>
        <Tap onPress={Keyboard.dismiss} style={styles.button}>
          <Text style={mediumTextStyle(kitKeyboardBarBlue, {size: 17})}>Aceptar</Text>
        </Tap>
      </View>
    </InputAccessoryView>
  )
  return {bar, field: {inputAccessoryViewID: id}}
}

const styles = StyleSheet.create({
  bar: {alignItems: 'flex-end', paddingVertical: 4, backgroundColor: kitKeyboardBarGrey},
  button: {paddingVertical: 8, paddingHorizontal: 24},
})
