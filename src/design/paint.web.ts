import type {TextStyle, ViewStyle} from 'react-native'

/** How a text draws its underline, if it is given one. */
export const wavyLine = {textDecorationStyle: 'wavy'} as unknown as TextStyle

export function linearGradient(colors: string[], stops?: number[], direction: 'bottom' | 'right' = 'bottom') {
  const steps = colors.map((color, index) => (stops ? `${color} ${(stops[index] ?? 1) * 100}%` : color))
  return {backgroundImage: `linear-gradient(to ${direction}, ${steps.join(', ')})`} as ViewStyle
}
