import {StyleSheet, Text} from 'react-native'
import {kitBannerBlue, kitBlue, kitGreyText, kitOptionBorder, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'
import type {AnyText} from '@/values/records'

type ChoiceChipProps = {
  label: AnyText
  /** Missing for a chip that opens something else to choose from. */
  isOn?: boolean
  icon?: string
  /** Of a row that says what the list below shows. Such a chip is filled; one that answers a question gets a tick. */
  isFilter?: boolean
  /** In a "tablist". */
  role?: 'tab'
  onPress: () => unknown
}

/** One of a few things to choose from that stand in a line: amounts, say, or kinds of movements. */
export function ChoiceChip({label, isOn, isFilter = false, role, onPress, ...look}: ChoiceChipProps) {
  const hasTick = isOn && !isFilter && !look.icon
  const icon = hasTick ? 'check_circle' : look.icon
  const iconSize = hasTick ? 14 : 18
  const color = !isOn ? kitGreyText : isFilter ? kitWhite : kitBlue
  return (
    <Tap
      role={role ?? (isOn === undefined ? 'button' : 'radio')}
      checked={role ? undefined : isOn}
      selected={role && isOn}
      onPress={onPress}
      reach={2}
      style={[styles.chip, isOn && (isFilter ? styles.filled : styles.on), hasTick && styles.ticked]}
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
    columnGap: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  on: {borderColor: kitBlue, backgroundColor: kitBannerBlue},
  // The tick and what is around it take the place of the margins: the chip stays as wide, and its neighbours where they are.
  ticked: {columnGap: 4, paddingHorizontal: 5},
  filled: {borderColor: kitBlue, backgroundColor: kitBlue},
})
