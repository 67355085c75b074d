/*
 * Draws a row with a title on the left and the chosen value with an arrow on the right. The row
 * keeps no state: the caller passes `value` and opens the picker in `onTap`.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlack, kitBlue, withOpacity} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {appTextStyle, scaledSpace} from '../text'

/** Shows the chosen value. A tap opens the picker. */
export function PickerFieldRow({title, value, onTap}: {title: string; value: string; onTap: () => unknown}) {
  // The label joins title and value, so a screen reader can announce both for the button.
  return (
    <Tap onPress={onTap} label={`${title}: ${value}`} style={styles.row}>
      <Text style={[appTextStyle(kitBlack, 400, 14), styles.title]}>{title}</Text>
      <View style={styles.choice}>
        <Text style={[appTextStyle('#1A42F9', 700, 16), styles.value]}>{value}</Text>
        {scaledSpace(0.3)}
        <Picture name="lib/assets/double_arrow.png" width={16} height={16} />
      </View>
    </Tap>
  )
}

/**
 * The title gets one third of the free width and the choice two thirds. `flexShrink` lets a long
 * value wrap instead of pushing out the arrow.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: 18,
    backgroundColor: withOpacity(kitBlue, 0.03),
  },
  title: {flex: 1},
  choice: {flex: 2, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end'},
  value: {flexShrink: 1, textAlign: 'right'},
})
