import type {ViewStyle} from 'react-native'
import {smallestText} from './screen'

/** Returns a font size in `rem`, which follows the width of the app's frame (see index.html). */
export const textSize = (size: number) => `max(${smallestText}px, ${size / 16}rem)` as unknown as number

export function linearGradient(colors: string[], stops?: number[], direction: 'bottom' | 'right' = 'bottom') {
  const steps = colors.map((color, index) => (stops ? `${color} ${(stops[index] ?? 1) * 100}%` : color))
  return {backgroundImage: `linear-gradient(to ${direction}, ${steps.join(', ')})`} as ViewStyle
}
