import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButtonStyle} from './OrvelButtonStyle'
import {kitDisabledText} from './palette'
import {textSize} from './paint'
import {Tap} from './Tap'
import type {OrvelButtonSize} from '@/values/enumerations'
import type {AnyText} from '@/values/records'

/** Colour of the label and size of the icon's box, for an icon inside a button. */
export type ButtonForeground = {color: string; size: number}

type OrvelButtonProps = {
  label: AnyText
  /** Without an action the button is disabled. */
  onPressed?: (() => unknown) | null
  style?: OrvelButtonStyle
  size?: OrvelButtonSize
  /** Fills the row and is 48 high, like most buttons of a page. */
  wide?: boolean
  /** Minimum height and width if `size` is not set. `width={Infinity}` fills the row. */
  height?: number
  width?: number
  leadingIcon?: (foreground: ButtonForeground) => ReactNode
  trailingIcon?: (foreground: ButtonForeground) => ReactNode
  /** Horizontal alignment of a button that is narrower than its column. */
  align?: 'flex-start' | 'center' | 'flex-end'
  /** Text for screen readers. Required for a button with only an icon. */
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
  // Two such buttons in a row share its width.
  full: {width: '100%', flexShrink: 1, alignSelf: 'stretch'},
  icon: {alignItems: 'center', justifyContent: 'center'},
  label: {textAlign: 'center', flexShrink: 1},
})
