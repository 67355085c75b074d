/*
 * Provides the full-width buttons of a dialog, in a primary and a text variant that differ only in
 * their base style. A press hands `answer` to the close function from the context and then runs
 * the caller's action. Colours and sizes can be overridden for a single button.
 */
import {View, type TextStyle, type ViewStyle} from 'react-native'
import {useClose} from './closing'
import {OrvelButton} from '../OrvelButton'
import {OrvelButtonStyle} from '../OrvelButtonStyle'
import type {AnyText} from '@/values/records'

export type ButtonStyleOverrides = {
  fillColor?: string
  radius?: number
  borderColor?: string
  borderWidth?: number
  /**
   * Only the first colour is used, and only if there is no `fillColor`.
   */
  gradientColors?: string[]
  splashColor?: string
  textStyle?: TextStyle
}

type DialogActionProps = {
  label: AnyText
  onPressed?: () => unknown
  margin?: ViewStyle
  overrides?: ButtonStyleOverrides
  /** The result of the dialog. */
  answer?: unknown
}

export function DialogPrimaryAction(props: DialogActionProps) {
  return <DialogActionButton {...props} base={OrvelButtonStyle.primary} />
}

export function DialogTextAction(props: DialogActionProps) {
  return <DialogActionButton {...props} base={OrvelButtonStyle.text} />
}

/** Closes its dialog, then runs its action. */
function DialogActionButton({
  label,
  onPressed,
  margin,
  overrides,
  answer,
  base,
}: DialogActionProps & {base: OrvelButtonStyle}) {
  const close = useClose()
  // Returns the action's result, so that the button receives a promise if the action is
  // asynchronous.
  const press = () => {
    close(answer)
    return onPressed?.()
  }
  return (
    <View style={margin}>
      <OrvelButton label={label} wide onPressed={press} style={overrides ? overridden(base, overrides) : base} />
    </View>
  )
}

/**
 * A fill colour alone also colours the border and sets its width to 0. With a `borderColor` but no
 * width, `borderWidth` is passed as undefined. An explicit width wins in both cases.
 */
function overridden(base: OrvelButtonStyle, overrides: ButtonStyleOverrides) {
  const {fillColor, borderColor, gradientColors, radius, splashColor, textStyle} = overrides
  return base.copyWith({
    enabledFillColor: fillColor ?? gradientColors?.[0],
    enabledBorderColor: borderColor ?? fillColor,
    borderWidth: overrides.borderWidth ?? (borderColor ? undefined : 0),
    radius,
    splashColor,
    enabledTextStyle: textStyle,
  })
}
