import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButtonStyle} from './OrvelButtonStyle'
import {kitDisabledText} from './palette'
import {textSize} from './paint'
import {Tap} from './Tap'
import type {OrvelButtonSize} from '@/values/enumerations'
import type {AnyText} from '@/values/records'

/** What an icon inside a button is drawn with: the colour of the label and the side of the icon's box. */
export type ButtonForeground = {color: string; size: number}

type OrvelButtonProps = {
  label: AnyText
  /** Without an action the button is off. */
  onPressed?: (() => unknown) | null
  style?: OrvelButtonStyle
  size?: OrvelButtonSize
  /** Like most buttons of a screen: it fills its line and is 48 high. */
  wide?: boolean
  /** Least height and width, where no size is given. `width={Infinity}` fills the line. */
  height?: number
  width?: number
  leadingIcon?: (foreground: ButtonForeground) => ReactNode
  trailingIcon?: (foreground: ButtonForeground) => ReactNode
  /** Where a button narrower than its column stands. */
  align?: 'flex-start' | 'center' | 'flex-end'
  /** What a screen reader says, where an icon stands alone. */
  accessibilityLabel?: string
}

const sizes = {
  small: {horizontal: 16, vertical: 8, label: 12, icon: 16},
  normal: {horizontal: 24, vertical: 10, label: 14, icon: 20},
  large: {horizontal: 32, vertical: 12, label: 16, icon: 24},
}
const withoutSize = {horizontal: 24, vertical: 10, label: undefined, icon: undefined}

export function OrvelButton({
  label,
  onPressed,
  style = OrvelButtonStyle.primary,
  size,
  wide = false,
  height = wide ? 48 : 0,
  width = wide ? Infinity : 0,
  leadingIcon,
  trailingIcon,
  align = 'center',
  accessibilityLabel,
}: OrvelButtonProps) {
  const {look} = style
  const isOn = !!onPressed
  const isIconOnly = !!leadingIcon && !label && !trailingIcon
  const measures = size ? sizes[size] : withoutSize
  const text = isOn ? look.enabledTextStyle : look.disabledTextStyle
  const fontSize = measures.label ? textSize(measures.label) : (text.fontSize ?? textSize(16))
  const foreground = {color: String(text.color ?? kitDisabledText), size: measures.icon ?? 24}
  const box = measures.icon ? {width: measures.icon, height: measures.icon} : undefined
  const isFull = !size && width === Infinity

  return (
    <Tap
      onPress={onPressed}
      label={accessibilityLabel ?? (label || undefined)}
      highlight={look.splashColor === 'transparent' ? undefined : look.splashColor}
      reach={size === 'small' ? 6 : undefined}
      style={[
        styles.button,
        {
          borderRadius: isIconOnly ? 999 : look.radius,
          backgroundColor: isOn ? look.enabledFillColor : look.disabledFillColor,
          paddingHorizontal: isIconOnly ? measures.vertical : measures.horizontal,
          paddingVertical: measures.vertical,
          alignSelf: align,
        },
        look.borderWidth > 0 && {
          borderWidth: look.borderWidth,
          borderColor: isOn ? look.enabledBorderColor : look.disabledBorderColor,
        },
        !size && {minHeight: height, minWidth: isFull ? undefined : width},
        isFull && styles.full,
      ]}
    >
      {leadingIcon && <View style={[styles.icon, box]}>{leadingIcon(foreground)}</View>}
      {!!label && <Text style={[text, {fontSize}, styles.label]}>{label}</Text>}
      {trailingIcon && <View style={[styles.icon, box]}>{trailingIcon(foreground)}</View>}
    </Tap>
  )
}

const styles = StyleSheet.create({
  button: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', columnGap: 4},
  // In a row, two of them share the line.
  full: {width: '100%', flexShrink: 1, alignSelf: 'stretch'},
  icon: {alignItems: 'center', justifyContent: 'center'},
  label: {textAlign: 'center', flexShrink: 1},
})
