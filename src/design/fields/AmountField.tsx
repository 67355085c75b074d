import {StyleSheet, Text, TextInput, View} from 'react-native'
import {withThousandsDots} from '@/values/thousands'
import {kitBlue, kitErrorRed, kitGreyText, kitNavyText} from '../palette'
import {scaledText} from '../screen'
import {buildTextStyle, titleTextStyle24} from '../text'
import {useNumberKeysBar} from './useNumberKeysBar'

type AmountFieldProps = {
  /** 0 as long as nothing is typed. */
  pesos: number
  onChange: (pesos: number) => void
  /** No more than this many can be typed. */
  digits: number
  isWrong?: boolean
  autoFocus?: boolean
  onSubmit?: () => unknown
}

/** Takes an amount of pesos, in the middle of its line, large, with its thousands apart. */
export function AmountField({pesos, onChange, digits, isWrong = false, autoFocus, onSubmit}: AmountFieldProps) {
  const {bar, field} = useNumberKeysBar()
  const color = isWrong ? kitErrorRed : kitNavyText
  const text = pesos ? withThousandsDots(pesos) : ''
  const dots = text.split('.').length - 1
  const width = scaledText(31) * Math.max(1, text.length - dots) + scaledText(14) * dots + 8
  const type = (typed: string) => {
    const kept = typed.replace(/\D/g, '').replace(/^0+/, '')
    // One digit too many changes nothing; of a longer text that was pasted the first ones count.
    onChange(Number(kept.slice(0, digits)))
  }
  return (
    <View style={styles.line}>
      <Text style={titleTextStyle24(color)}>{'$  '}</Text>
      <TextInput
        autoFocus={autoFocus}
        aria-label="Monto"
        value={text}
        onChangeText={type}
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
