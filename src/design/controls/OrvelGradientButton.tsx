/*
 * Draws a button with a vertical gradient whose action can't be started again while it is still
 * running. The presence of `onPressed` decides everything else: without it there is no press
 * handler, and the gradient and default text turn pale.
 */
import {StyleSheet, Text, type TextStyle} from 'react-native'
import {linearGradient} from '../paint'
import {kitBlue, withOpacity} from '../palette'
import {Tap} from '../Tap'
import {kitTextStyle16Medium} from '../text'
import {useBusyGuard} from '../useBusyGuard'
import type {AnyText} from '@/values/records'

type OrvelGradientButtonProps = {
  label: AnyText
  /** Taps are ignored while the action runs. */
  onPressed?: () => unknown
  /** From top to bottom. */
  gradientColors: string[]
  /**
   * Used as a minimum, so a label that wraps makes the button grow.
   */
  height: number
  width?: number
  radius: number
  borderColor?: string
  borderWidth?: number
  /**
   * Replaces the default style completely, including the paler colour of a button without an
   * action.
   */
  textStyle?: TextStyle
  splashColor?: string
}

export function OrvelGradientButton({
  label,
  onPressed,
  gradientColors,
  height,
  width,
  radius,
  borderColor = 'transparent',
  borderWidth = 0,
  textStyle,
  splashColor,
}: OrvelGradientButtonProps) {
  const press = useBusyGuard(() => onPressed?.())
  // Used for both ends of the gradient, which therefore looks like one flat colour.
  const pale = withOpacity(kitBlue, 0.05)
  return (
    <Tap
      onPress={onPressed && press}
      highlight={splashColor}
      style={[
        styles.button,
        {minHeight: height, width, borderRadius: radius, borderColor, borderWidth},
        linearGradient(onPressed ? gradientColors : [pale, pale]),
      ]}
    >
      <Text style={[textStyle ?? kitTextStyle16Medium(onPressed ? kitBlue : withOpacity(kitBlue, 0.3)), styles.label]}>
        {label}
      </Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  button: {alignItems: 'center', justifyContent: 'center', paddingHorizontal: 15},
  label: {textAlign: 'center'},
})
