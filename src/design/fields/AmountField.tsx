/*
 * Shows the amount as dotted text and reports each accepted change as a plain number. The parent
 * owns `pesos`: typed text is read into a number, goes out through `onChange` and comes back as a
 * new `value` with its dots in place. The input has an explicit width that grows with the text, so
 * the peso sign and the digits stay centred together.
 */
import {StyleSheet, Text, View} from 'react-native'
import {pastedAmount, typedAmount, withThousandsDots} from '@/values/thousands'
import {kitBlue, kitErrorRed, kitGreyText, kitNavyText} from '../palette'
import {scaledText} from '../screen'
import {buildTextStyle, titleTextStyle24} from '../text'
import {Input} from './Input'
import {useNumberKeysBar} from './useNumberKeysBar'

type AmountFieldProps = {
  /** 0 while the field is empty. */
  pesos: number
  onChange: (pesos: number) => void
  /** Maximum number of digits. */
  digits: number
  isWrong?: boolean
  autoFocus?: boolean
  onSubmit?: () => unknown
}

/** A large, centred field for an amount in pesos, with dots between thousands. */
export function AmountField({pesos, onChange, digits, isWrong = false, autoFocus, onSubmit}: AmountFieldProps) {
  const {bar, field} = useNumberKeysBar()
  const color = isWrong ? kitErrorRed : kitNavyText
  const text = pesos ? withThousandsDots(pesos) : ''
  const dots = text.split('.').length - 1
  // Digits and dots are counted apart because a dot is narrower. "12.500" gets five digit widths,
  // one dot width and 8 more. An empty field still gets one digit width, for the placeholder "0".
  const width = scaledText(31) * Math.max(1, text.length - dots) + scaledText(14) * dots + 8
  const type = (typed: string) => {
    const amount = typedAmount(typed, digits)
    // `undefined` leaves the amount as it was. The dots must go first, because `Number('12.500')`
    // is 12.5.
    if (amount !== undefined) onChange(Number(amount.replaceAll('.', '')))
  }
  return (
    <View style={styles.line}>
      <Text style={titleTextStyle24(color)}>{'$  '}</Text>
      <Input
        autoFocus={autoFocus}
        aria-label="Monto"
        value={text}
        onChange={type}
        allowed={/\d/}
        readPasted={pastedAmount}
        inputMode="numeric"
        {...field}
        enterKeyHint="done"
        onSubmitEditing={() => void onSubmit?.()}
        placeholder="0"
        placeholderTextColor={kitGreyText}
        selectionColor={kitBlue}
        style={[buildTextStyle({color, size: 48, weight: 700}), styles.digits, {width}]}
      />
      {bar}
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  digits: {padding: 0, outlineWidth: 0},
})
