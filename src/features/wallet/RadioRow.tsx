/*
 * Draws one option with a filled or an empty radio button. It holds no state: a tap only calls
 * `onPress`, and the parent must pass the new `isChosen` to each row, so that one choice clears
 * another.
 */
import {StyleSheet, Text} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'

type RadioRowProps = {text: string; isChosen: boolean; onPress: () => unknown}

/** One of the answers to a question. */
export const RadioRow = ({text, isChosen, onPress}: RadioRowProps) => (
  <Tap role="radio" checked={isChosen} onPress={onPress} reach={0} style={styles.row}>
    <Picture
      name={isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'}
      width={24}
      height={24}
    />
    <Text style={[bodyTextStyle16(kitNavyText), styles.text]}>{text}</Text>
  </Tap>
)

const styles = StyleSheet.create({
  row: {minHeight: 44, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
