import type {ViewStyle} from 'react-native'
import {designWidth, smallestText} from './screen'

/** The browser follows the width of the app's frame by itself, so that texts stay to scale when that changes. */
export const textSize = (size: number) =>
  `max(${smallestText}px, ${(size * 100) / designWidth}cqw)` as unknown as number

export function linearGradient(colors: string[], stops?: number[], direction: 'bottom' | 'right' = 'bottom') {
  const steps = colors.map((color, index) => (stops ? `${color} ${(stops[index] ?? 1) * 100}%` : color))
  return {backgroundImage: `linear-gradient(to ${direction}, ${steps.join(', ')})`} as ViewStyle
}
