import type {ViewStyle} from 'react-native'
import type {AnyText} from '@/values/records'

export type VectorProps = {
  box: readonly [width: number, height: number]
  svg: string
  /** As in SVG's preserveAspectRatio. */
  fit: string
  label?: AnyText
  style: ViewStyle
}
