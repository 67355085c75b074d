import type {ReactNode, Ref} from 'react'
import type {ScrollView, ScrollViewProps, StyleProp, ViewStyle} from 'react-native'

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

export type SlidingHandle = {
  /** Settles when the content has arrived; with false when another move came between. */
  moveTo(x: number, y: number, ms: number): Promise<boolean>
}

export type SlidingProps = {ref: Ref<SlidingHandle>; style?: StyleProp<ViewStyle>; children?: ReactNode}

export type UnfoldingProps = {
  isOpen: boolean
  ms: number
  /** Tells when the content has gone out of sight. */
  onClosed: () => void
  children: ReactNode
}

export type PullToRefreshProps = ScrollViewProps & {
  /** The page stays pulled until this has ended. */
  onRefresh: () => Promise<unknown>
  /** How much of the top lies under a header. */
  offset?: number
  ref?: Ref<ScrollView>
}
