import {createElement} from 'react'
import {View, type TextStyle} from 'react-native'
import {fontFace, type FontWeight} from '@/platform/phone/fonts'
import {withOpacity} from './palette'
import {textSize} from './paint'
import {baseSpacingUnit} from './screen'

export type {FontWeight}

type Options = {size?: number; color?: string; weight?: FontWeight}
type SizeAndWeight = Omit<Options, 'color'>

/** Returns a text style in the app's typeface, with the font size scaled to the screen. */
export function appTextStyle(color: string, weight: FontWeight, size: number): TextStyle {
  return {color, fontSize: textSize(size), ...fontFace(weight)}
}

/** Creates a named style: a function whose caller can change colour, weight and size. */
const style =
  (size: number, weight: FontWeight, color: string) =>
  (options: Options = {}) =>
    appTextStyle(options.color ?? color, options.weight ?? weight, options.size ?? size)

/** Creates a named style: a function whose caller sets the colour, and can change weight and size. */
const colored =
  (size: number, weight: FontWeight) =>
  (color: string, options: SizeAndWeight = {}) =>
    appTextStyle(color, options.weight ?? weight, options.size ?? size)

export const buildTextStyle = style(16, 400, '#00000099')
export const regularTextStyle = style(14, 400, '#000000')
export const textStyleMedium = style(14, 500, '#000000')
export const subtitleTextStyle = style(16, 500, '#203391')
export const titleTextStyle = style(28, 700, '#24328C')
export const bodyTextStyle16 = colored(16, 400)
export const bodyTextStyle14 = colored(14, 400)
export const mediumTextStyle = colored(14, 500)
export const boldTextStyle = colored(14, 700)
export const titleTextStyle24 = (color: string) => appTextStyle(color, 700, 24)
export const titleTextStyle20 = (color: string) => appTextStyle(color, 700, 20)
export const titleTextStyle16 = (color: string) => appTextStyle(color, 700, 16)
export const mediumTextStyle12 = (color: string) => appTextStyle(color, 500, 12)
export const captionTextStyle12 = (color: string) => appTextStyle(color, 400, 12)
export const accentTextStyle = ({size = 16}: {size?: number} = {}) => appTextStyle('#002DF9', 500, size)

export const kitTextStyle18BoldBlue = style(18, 700, '#3478F6')
export const kitTextStyle18BoldNavy = style(18, 700, '#24328C')
/** Nearly invisible unless the caller sets a colour. */
export const kitTextStyle14Medium = style(14, 500, '#21212122')
export const kitTextStyle15Regular = ({size = 15, color = '#BDC3CD'}: Omit<Options, 'weight'> = {}) =>
  appTextStyle(color, 400, size)
export const kitTextStyle15RegularGrey = style(15, 400, '#424242')
export const kitTextStyle15RegularSlate = style(15, 400, '#36373A')
export const kitTextStyle25Bold = style(25, 700, '#333333')
export const kitTextStyle16Medium = colored(16, 500)
export const kitTextStyle16MediumScaled = (color: string) => appTextStyle(color, 500, 16)
export const kitTextStyle16Regular = (color: string, {size = 16, weight = 400}: SizeAndWeight = {}) =>
  appTextStyle(withOpacity(color, 0.87), weight, size)
export const kitTextStyle14Regular = ({size = 14, weight = 400}: SizeAndWeight = {}) =>
  appTextStyle(withOpacity('#000000', 0.8), weight, size)
export const kitTextStyle14RegularScaled = () => appTextStyle(withOpacity('#000000', 0.4), 400, 14)
export const kitTextStyleBlackRegularOrExtraBold = ({bold = false} = {}) =>
  appTextStyle('#000000DD', bold ? 800 : 400, 16)
export const kitPackageTextStyle = (size: number, {weight = 500}: {weight?: FontWeight} = {}) =>
  appTextStyle('#0C122D', weight, size)

/** A horizontal gap. */
export function scaledSpace(factor: number) {
  return createElement(View, {style: {width: baseSpacingUnit() * factor}})
}

/**
 * A vertical gap. Touches pass through it, so that the enlarged touch area of a small control above works there, too.
 */
export function scaledDimension(factor = 1) {
  return createElement(View, {style: {height: baseSpacingUnit() * factor, pointerEvents: 'none'}})
}

/** For an amount that is no longer due. */
export const struckThrough = {textDecorationLine: 'line-through'} as const
