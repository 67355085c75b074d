import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {Pressable, StyleSheet, Text, View, type TextInput} from 'react-native'
import {Input} from '@/design/fields/Input'
import {useDrawnLabel} from '@/design/fields/useDrawnLabel'
import {
  kitBlue,
  kitCardBorder,
  kitDisabledText,
  kitErrorRed,
  kitGreyText,
  kitNavyText,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {pastedAmount} from '@/values/thousands'
import {Flag} from '../parts'
import type {DestinationOption} from '../remittanceRecords'
import type {SendMoneyState} from './SendMoneyState'

type AmountFieldProps = {
  money: SendMoneyState
  label: string
  field: 'sent' | 'received'
  /** The destination whose currency is shown. `undefined` for pesos. */
  option?: DestinationOption
  /** Opens the choice of destinations. */
  onChoose?: () => unknown
}

export const AmountField = observer(function AmountField({label, field, money, option, onChoose}: AmountFieldProps) {
  const input = useRef<TextInput>(null)
  const {labelProps, inputProps} = useDrawnLabel()
  const error = field === 'sent' ? money.limitMessage : ''
  const isLoading = money.quote.kind === 'loading'
  const figures = buildTextStyle({color: error ? kitErrorRed : kitNavyText, size: 24, weight: 500})
  const start = () => {
    money.resetSimulation()
    input.current?.focus()
  }
  return (
    <View style={styles.section}>
      {/* Only for touch: a tap starts a new amount. Screen readers and the keyboard reach the text field itself. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        disabled={isLoading}
        onPress={start}
        style={[styles.box, !!error && styles.wrong]}
      >
        <View style={styles.amount}>
          <Text {...labelProps} style={captionTextStyle12(kitGreyText)}>
            {label}
          </Text>
          <View style={styles.line}>
            <Text style={figures}>$</Text>
            <View style={styles.passive}>
              <Input
                ref={input}
                value={money[field]}
                onChange={text => money.type(field, text)}
                allowed={/\d/}
                readPasted={pastedAmount}
                onSubmitEditing={() => void money.simulate()}
                aria-label={label}
                {...inputProps}
                aria-invalid={!!error}
                placeholder="0"
                placeholderTextColor={kitDisabledText}
                inputMode="numeric"
                enterKeyHint="go"
                editable={!isLoading}
                selectionColor={kitBlue}
                style={[figures, styles.input]}
              />
            </View>
          </View>
        </View>
        <CurrencyChip option={option} isLoading={isLoading} onPress={onChoose} />
      </Pressable>
      {!!error && (
        <View role="alert" style={styles.error}>
          <Picture name="error-circle.svg" width={16} height={16} color={kitErrorRed} />
          <Text style={captionTextStyle12(kitErrorRed)}>{error}</Text>
        </View>
      )}
    </View>
  )
})

type CurrencyChipProps = {option?: DestinationOption; isLoading: boolean; onPress?: () => unknown}

export function CurrencyChip({option, isLoading, onPress}: CurrencyChipProps) {
  const code = option?.moneda_destino ?? 'CLP'
  const content = (
    <>
      {option ? <Flag url={option.logo} size={20} /> : <PesoFlag />}
      <Text style={mediumTextStyle(kitNavyText)}>{code}</Text>
      {!!onPress && <Picture name="chevron_down" width={16} height={16} />}
    </>
  )
  if (!onPress) return <View style={styles.chip}>{content}</View>
  return (
    <Tap
      onPress={isLoading ? null : onPress}
      label={`País de destino: ${[option?.label_pais, code].filter(Boolean).join(', ')}`}
      style={[styles.chip, styles.active]}
    >
      {content}
    </Tap>
  )
}

const PesoFlag = () => (
  <View style={styles.flag}>
    <Picture name="cl.svg" width={20} height={20} fit="cover" />
  </View>
)

const styles = StyleSheet.create({
  section: {rowGap: 6},
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingVertical: 12,
    paddingLeft: 16,
    paddingRight: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
    cursor: 'auto',
  },
  wrong: {borderColor: kitErrorRed},
  amount: {flex: 1, rowGap: 2},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 4},
  passive: {flex: 1, pointerEvents: 'none'},
  input: {minWidth: 0, padding: 0, outlineWidth: 0},
  error: {flexDirection: 'row', alignItems: 'center', columnGap: 6, paddingHorizontal: 16},
  flag: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 6, overflow: 'hidden'},
  chip: {flexDirection: 'row', alignItems: 'center', columnGap: 6, paddingHorizontal: 10, paddingVertical: 8},
  active: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 20},
})
