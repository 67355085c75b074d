/*
 * Draws options as chips that wrap onto further rows. A chip keeps no state: the caller passes
 * `isChosen` and has to change it in `onPress`.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText, kitOptionBorder, kitWhite} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {Fading} from './Fading'

type ChoiceChipProps = {label: string; icon: ReactNode; isChosen: boolean; onPress: () => unknown}

export function ChoiceChip({label, icon, isChosen, onPress}: ChoiceChipProps) {
  // The blue fill comes first, so that the icon and the label are drawn over it. The label turns
  // white at the same time, as grey is meant for the white background. The `checkbox` role tells
  // screen readers that a chip can be on or off.
  return (
    <Tap onPress={onPress} role="checkbox" label={label} checked={isChosen} reach={4} style={styles.chip}>
      <Fading isShown={isChosen} style={styles.fill} />
      <View>{icon}</View>
      <Text style={mediumTextStyle(isChosen ? kitWhite : kitGreyText)}>{label}</Text>
    </Tap>
  )
}

export function Chips({children}: {children: ReactNode}) {
  return <View style={styles.chips}>{children}</View>
}

const styles = StyleSheet.create({
  chips: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 10, rowGap: 8},
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  // Covers the border, too.
  fill: {position: 'absolute', inset: -1, borderRadius: 18, backgroundColor: kitBlue},
})
