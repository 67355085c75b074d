import type {ViewStyle} from 'react-native'
import type {AnyText} from '@/values/records'

export type VectorProps = {
  box: readonly [width: number, height: number]
  svg: string
  /** Value of the SVG attribute `preserveAspectRatio`. */
  fit: string
  label?: AnyText
  style: ViewStyle
}
