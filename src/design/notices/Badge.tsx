/*
 * Draws a short text on a rounded, coloured ground, with a small icon before it on request.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitWhite} from '../palette'
import {Picture} from '../Picture'
import {mediumTextStyle12} from '../text'
import type {AnyText} from '@/values/records'

/**
 * The text is white by default, so a light `color` needs its own `textColor`. An empty `icon`
 * counts as none.
 */
type BadgeProps = {text: AnyText; color: string; textColor?: string; icon?: string}

/** A coloured label with one or two words, for example "Activa". */
export const Badge = ({text, color, textColor = kitWhite, icon}: BadgeProps) => (
  <View style={[styles.badge, {backgroundColor: color}]}>
    {!!icon && <Picture name={icon} width={12} height={12} />}
    <Text style={mediumTextStyle12(textColor)}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 12,
  },
})
