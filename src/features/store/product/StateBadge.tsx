/*
 * Draws a white check on green for a finished choice and the label "Obligatorio" otherwise. It
 * can't tell whether the choice is mandatory, so the caller has to leave it out for optional ones.
 */
import {StyleSheet, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {kitNavyText, kitOptionBorder, kitWhite, markGreen} from '@/design/palette'
import {Picture} from '@/design/Picture'

/** Shows whether a mandatory choice has been made. */
export const StateBadge = ({isDone}: {isDone: boolean}) =>
  isDone ? (
    <View style={styles.done}>
      <Picture name="black_check.svg" width={14} height={14} color={kitWhite} />
    </View>
  ) : (
    <Badge text="Obligatorio" color={kitOptionBorder} textColor={kitNavyText} />
  )

/**
 * The radius is half the height, 10 of 20, which rounds the ends completely.
 */
const styles = StyleSheet.create({
  done: {
    width: 28,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: markGreen,
  },
})
