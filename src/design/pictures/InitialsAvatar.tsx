/*
 * Shows white initials in a blue circle, which screen readers skip.
 */
import {StyleSheet, Text, View} from 'react-native'
import {initialsOf} from '@/values/words'
import {kitBlue, kitWhite} from '../palette'
import {buildTextStyle} from '../text'

/** The initials of a person, in place of a photo. */
export function InitialsAvatar({names}: {names: string[]}) {
  return (
    <View aria-hidden style={styles.circle}>
      <Text style={buildTextStyle({color: kitWhite, size: 40, weight: 700})}>{initialsOf(...names)}</Text>
    </View>
  )
}

/**
 * The radius is half of the width and height, 56 of 112, which turns the square into a circle.
 */
const styles = StyleSheet.create({
  circle: {
    width: 112,
    height: 112,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 56,
    backgroundColor: kitBlue,
  },
})
