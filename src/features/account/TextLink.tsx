/*
 * Draws a blue text that can be pressed; `alignSelf` keeps the pressable area as wide as the text
 * instead of letting it stretch across a column.
 */
import {StyleSheet, Text} from 'react-native'
import {kitBlue} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'

type TextLinkProps = {text: string; onPress: () => unknown; align?: 'flex-start' | 'center'}

export function TextLink({text, onPress, align = 'flex-start'}: TextLinkProps) {
  return (
    <Tap onPress={onPress} reach={8} style={[styles.link, {alignSelf: align}]}>
      <Text style={mediumTextStyle(kitBlue)}>{text}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({link: {paddingVertical: 4}})
