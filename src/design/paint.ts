import type {ViewStyle} from 'react-native'
import {scaledText} from './screen'

/** The size of a text of the design, or the height of its lines. */
export const textSize = scaledText

/** A background that goes from one colour to the next, downwards or to the right. Stops run from 0 to 1. */
export function linearGradient(
  colors: string[],
  stops?: number[],
  direction: 'bottom' | 'right' = 'bottom',
): ViewStyle {
  const steps = colors.map((color, index) => (stops ? `${color} ${(stops[index] ?? 1) * 100}%` : color))
  return {experimental_backgroundImage: `linear-gradient(to ${direction}, ${steps.join(', ')})`}
}
