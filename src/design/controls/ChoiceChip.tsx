import {StyleSheet, Text} from 'react-native'
import {kitBannerBlue, kitBlue, kitGreyText, kitOptionBorder, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'
import type {AnyText} from '@/values/records'

type ChoiceChipProps = {
  label: AnyText
  /** Whether the chip is selected. `undefined` for a chip that opens a picker. */
  isOn?: boolean
  icon?: string
  /** For a chip that filters the list below: it is filled when selected. Other chips get a tick. */
  isFilter?: boolean
  /** For a chip inside an element with the role "tablist". */
  role?: 'tab'
  onPress: () => unknown
}

/** One of a few choices in a row, for example amounts or kinds of movements. */
export function ChoiceChip({label, isOn, isFilter = false, role, onPress, ...look}: ChoiceChipProps) {
  const hasTick = isOn && !isFilter && !look.icon
  const icon = hasTick ? 'check_circle' : look.icon
  const iconSize = hasTick ? 12 : 18
  const color = !isOn ? kitGreyText : isFilter ? kitWhite : kitBlue
  return (
    <Tap
      role={role ?? (isOn === undefined ? 'button' : 'radio')}
      checked={role ? undefined : isOn}
      selected={role && isOn}
      onPress={onPress}
      reach={2}
      style={[
        styles.chip,
        isFilter && styles.filter,
        isOn && (isFilter ? styles.filled : styles.on),
        hasTick && styles.ticked,
      ]}
    >
      {!!icon && <Picture name={icon} width={iconSize} height={iconSize} color={color} />}
      <Text style={mediumTextStyle(color)}>{label}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  on: {borderColor: kitBlue, backgroundColor: kitBannerBlue},
  // The tick replaces part of the padding, so that the chip keeps its width and its neighbours don't move.
  ticked: {columnGap: 3, paddingHorizontal: 4.5},
  filter: {paddingHorizontal: 11},
  filled: {borderColor: kitBlue, backgroundColor: kitBlue},
})
