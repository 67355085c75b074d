import type {ViewStyle} from 'react-native'
import {scaledText} from './screen'

/** Returns a font size or line height, scaled to the screen. */
export const textSize = scaledText

/** A background gradient, downwards or to the right. Stops go from 0 to 1. */
export function linearGradient(
  colors: string[],
  stops?: number[],
  direction: 'bottom' | 'right' = 'bottom',
): ViewStyle {
  const steps = colors.map((color, index) => (stops ? `${color} ${(stops[index] ?? 1) * 100}%` : color))
  return {experimental_backgroundImage: `linear-gradient(to ${direction}, ${steps.join(', ')})`}
}
