/*
 * Draws a short label in a rounded pill, filled with the caller's colour; the text is white unless
 * another colour is given.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitWhite} from './palette'
import {buildTextStyle} from './text'

type BadgeProps = {text: string; color: string; textColor?: string}

/** One or two words in a pill: "Activa". */
export const Badge = ({text, color, textColor = kitWhite}: BadgeProps) => (
  <View style={[styles.badge, {backgroundColor: color}]}>
    <Text style={buildTextStyle({color: textColor, size: 12, weight: 500})}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({badge: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 12}})
