import {StyleSheet, Text} from 'react-native'
import {kitBlue, kitCardBorder, kitGreyText, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'

type ChoiceChipProps = {
  label: string
  /** Missing for a chip that opens something else to choose from. */
  isOn?: boolean
  icon?: string
  onPress: () => unknown
}

/** One of a few amounts, say, that stand in a line. */
export function ChoiceChip({label, isOn, icon = isOn ? 'check_circle' : undefined, onPress}: ChoiceChipProps) {
  const color = isOn ? kitBlue : kitGreyText
  return (
    <Tap
      role={isOn === undefined ? 'button' : 'radio'}
      checked={isOn}
      onPress={onPress}
      reach={2}
      style={[styles.chip, isOn && styles.on]}
    >
      {!!icon && <Picture name={icon} width={18} height={18} color={color} />}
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
    borderColor: kitCardBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  on: {borderColor: kitBlue},
})
