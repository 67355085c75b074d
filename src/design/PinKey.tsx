/*
 * Provides the two visible parts of PIN entry, which keep no state: a key reports its own `digit`
 * to `onPress`, and a mark draws the state it is given. The digits entered so far are the caller's
 * to hold.
 */
import {StyleSheet, Text, View} from 'react-native'
import {tapFeedback} from '../platform/haptics'
import {kitBlue, kitNavyText, kitOptionBorder} from './palette'
import {useScreenSize} from './screen'
import {Tap} from './Tap'
import {appTextStyle} from './text'

/** A key of the PIN pad. */
export function PinKey({digit, onPress}: {digit: string; onPress: (digit: string) => void}) {
  // On a screen 360 wide the side is 60, so the radius of 30 makes a circle.
  const side = useScreenSize().width / 6
  const press = () => {
    tapFeedback('light')
    onPress(digit)
  }
  return (
    <Tap onPress={press} highlight="#F0F3F5" style={[styles.key, {width: side, height: side}]}>
      <Text style={appTextStyle(kitNavyText, 400, 32)}>{digit}</Text>
    </Tap>
  )
}

/** The round mark that stands for one digit of a PIN. */
export function PinMark({state}: {state: 'empty' | 'filled' | 'error'}) {
  return <View style={[styles.mark, marks[state]]} />
}

const styles = StyleSheet.create({
  key: {alignItems: 'center', justifyContent: 'center', borderRadius: 30},
  mark: {width: 16, height: 16, borderRadius: 8},
})

/**
 * Borders lie inside the fixed 16 by 16 box, so a change of state moves nothing.
 */
const marks = StyleSheet.create({
  empty: {borderWidth: 1.2, borderColor: kitOptionBorder},
  error: {borderWidth: 1.2, borderColor: '#FF4B4B'},
  filled: {borderWidth: 1.11, borderColor: kitBlue, backgroundColor: kitBlue},
})
