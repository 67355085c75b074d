import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'

/** A moment of a movement; what is left out stays as it is. */
export type Frame = {opacity?: number; scale?: number; x?: number; y?: number; degrees?: number}

export type MotionProps = {
  /** The moments that it runs through, at equal distances. */
  frames: Frame[]
  ms: number
  loops?: boolean
  delay?: number
  curve?: 'linear' | 'ease-out' | 'ease-in-out'
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}
