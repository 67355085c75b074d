import {StyleSheet, Text} from 'react-native'
import {kitBlue, kitGreyText, kitOptionBorder, kitWhite} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'

type AmountChipProps = {
  label: string
  isChosen?: boolean
  /** Leads to an amount that the person types. */
  isOther?: boolean
  onPress: () => unknown
}

/** One of several amounts or fuels. */
export function AmountChip({label, isChosen = false, isOther = false, onPress}: AmountChipProps) {
  return (
    <Tap
      role={isOther ? 'button' : 'radio'}
      checked={isOther ? undefined : isChosen}
      onPress={onPress}
      reach={4}
      style={[styles.chip, isChosen && styles.chosen]}
    >
      {isChosen && <Picture name="lib/assets/check_button_filled.png" width={16} height={16} />}
      {isOther && <Picture name="edit.svg" width={16} height={16} color={kitBlue} />}
      <Text style={buildTextStyle({color: isChosen ? kitBlue : kitGreyText, size: 14, weight: 500})}>{label}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  chip: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: kitBlue},
})
