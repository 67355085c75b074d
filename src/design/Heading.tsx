/*
 * Draws text with the role of a heading, bold and navy by default. The caller's `style` comes
 * last, so it wins over the built one.
 */
import type {ReactNode} from 'react'
import {Text, type TextProps} from 'react-native'
import {kitNavyText} from './palette'
import {appTextStyle, type FontWeight} from './text'

type Props = Pick<TextProps, 'style' | 'numberOfLines' | 'aria-label'> & {
  size: number
  weight?: FontWeight
  color?: string
  children: ReactNode
}

/** A heading, between which users of screen readers can jump. */
export const Heading = ({size, weight = 700, color = kitNavyText, style, ...text}: Props) => (
  <Text role="heading" style={[appTextStyle(color, weight, size), style]} {...text} />
)
