/*
 * Draws the row that offers manual entry, with a label and a framed chevron. It handles no presses
 * itself; in the sheet a `Tap` around it does.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitDisabledText, kitGreen, kitNavy, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {appTextStyle} from '@/design/text'

/**
 * Independent of each other: `expanded` picks the direction of the chevron, down when open and up
 * when closed, and `active` picks the colours.
 */
type ManualEntryToggleRowProps = {expanded: boolean; active: boolean}

export function ManualEntryToggleRow({expanded, active}: ManualEntryToggleRowProps) {
  return (
    <View style={styles.row}>
      <Text style={[appTextStyle(active ? kitNavyText : kitDisabledText, 500, 16), styles.text]}>
        Ingresa el código manualmente
      </Text>
      <View style={[styles.arrow, {borderColor: active ? kitGreen : kitDisabledText}]}>
        <Picture
          name={expanded ? 'chevron_down.svg' : 'chevron_up.svg'}
          width={22}
          height={22}
          color={active ? kitNavy : kitDisabledText}
        />
      </View>
    </View>
  )
}

/**
 * The frame of 24 less its border of 1 on both sides leaves exactly the 22 points of the picture.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center'},
  text: {flex: 1},
  arrow: {width: 24, height: 24, borderRadius: 8, borderWidth: 1, alignItems: 'center', justifyContent: 'center'},
})
