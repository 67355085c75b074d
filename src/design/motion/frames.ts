import type {ReactNode, Ref} from 'react'
import type {ScrollView, ScrollViewProps, StyleProp, ViewStyle} from 'react-native'

/** One keyframe of an animation. */
export type Frame = {opacity?: number; scale?: number; x?: number; y?: number; degrees?: number}

export type MotionProps = {
  /** Keyframes at equal intervals. */
  frames: Frame[]
  ms: number
  loops?: boolean
  delay?: number
  curve?: 'linear' | 'ease-out' | 'ease-in-out'
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export type SlidingHandle = {
  /** Resolves when the content has arrived, with `false` if another move has replaced this one. */
  moveTo(x: number, y: number, ms: number): Promise<boolean>
}

export type SlidingProps = {ref: Ref<SlidingHandle>; style?: StyleProp<ViewStyle>; children?: ReactNode}

export type UnfoldingProps = {
  isOpen: boolean
  ms: number
  /** Called when the content has collapsed completely. */
  onClosed: () => void
  children: ReactNode
}

export type PullToRefreshProps = ScrollViewProps & {
  /** The page stays pulled down until the promise settles. */
  onRefresh: () => Promise<unknown>
  /** Height of the part that lies under a header. */
  offset?: number
  ref?: Ref<ScrollView>
}
