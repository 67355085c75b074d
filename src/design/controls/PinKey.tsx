import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {tapFeedback} from '@/platform/phone/haptics'
import {kitBlue, kitKeyboardBarGrey, kitNavyText, kitOptionBorder} from '../palette'
import {Picture} from '../Picture'
import {useScreenSize} from '../screen'
import {Tap} from '../Tap'
import {appTextStyle} from '../text'
import type {AnyText} from '@/values/records'

/** A digit key of the PIN pad. */
export function PinKey({digit, onPress}: {digit: string; onPress: (digit: string) => void}) {
  return (
    <PadKey strength="light" onPress={() => onPress(digit)}>
      <Text style={appTextStyle(kitNavyText, 400, 32)}>{digit}</Text>
    </PadKey>
  )
}

type PinIconKeyProps = {
  /** Text for screen readers. */
  label: AnyText
  asset: string
  /** Without an action the key is disabled. */
  onPress?: () => unknown
  strength?: 'light' | 'medium'
}

export function PinIconKey({label, asset, onPress, strength = 'medium'}: PinIconKeyProps) {
  return (
    <PadKey label={label} strength={strength} onPress={onPress}>
      <Picture name={asset} width={28} height={28} color={onPress ? kitNavyText : kitOptionBorder} />
    </PadKey>
  )
}

/** An empty cell of the PIN pad. */
export function PinKeyGap() {
  return <View style={useKeySize()} />
}

type PadKeyProps = {label?: AnyText; strength: 'light' | 'medium'; onPress?: () => unknown; children: ReactNode}

function PadKey({label, strength, onPress, children}: PadKeyProps) {
  const press = () => {
    tapFeedback(strength)
    return onPress?.()
  }
  return (
    <Tap onPress={onPress && press} label={label} highlight={kitKeyboardBarGrey} style={[styles.key, useKeySize()]}>
      {children}
    </Tap>
  )
}

/** Returns the size of a key. On low screens keys are flatter, so that all four rows fit below the question. */
function useKeySize() {
  const {width, height} = useScreenSize()
  return {width: width / 6, height: Math.min(width / 6, height / 8)}
}

/** The dot that stands for one digit of a PIN. */
export function PinMark({state}: {state: 'empty' | 'filled' | 'error'}) {
  return <View style={[styles.mark, marks[state]]} />
}

const styles = StyleSheet.create({
  key: {alignItems: 'center', justifyContent: 'center', borderRadius: 30},
  mark: {width: 16, height: 16, borderRadius: 8},
})

const marks = StyleSheet.create({
  empty: {borderWidth: 1.2, borderColor: kitOptionBorder},
  error: {borderWidth: 1.2, borderColor: '#FF4B4B'},
  // The border fills the dot, because high contrast removes backgrounds.
  filled: {borderWidth: 8, borderColor: kitBlue},
})
