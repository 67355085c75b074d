import type {ViewStyle} from 'react-native'
import type {Moving} from './drawing'

export type VectorProps = {
  box: readonly [width: number, height: number]
  svg: string
  /** As in SVG's preserveAspectRatio. */
  fit: string
  label?: string
  motion?: Moving['motion']
  style: ViewStyle
}
