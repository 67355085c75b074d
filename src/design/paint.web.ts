import type {ViewStyle} from 'react-native'

export function linearGradient(colors: string[], stops?: number[], direction: 'bottom' | 'right' = 'bottom') {
  const steps = colors.map((color, index) => (stops ? `${color} ${(stops[index] ?? 1) * 100}%` : color))
  return {backgroundImage: `linear-gradient(to ${direction}, ${steps.join(', ')})`} as ViewStyle
}
