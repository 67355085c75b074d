import type {ViewStyle} from 'react-native'

export type VectorProps = {
  box: readonly [width: number, height: number]
  svg: string
  /** As in SVG's preserveAspectRatio. */
  fit: string
  label?: string
  style: ViewStyle
}
