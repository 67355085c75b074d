import type {ScrollViewProps} from 'react-native'

export type SpokenScroll = Pick<ScrollViewProps, 'role' | 'aria-label' | 'aria-modal'> & {
  /** Of a wheel: the row that is chosen, among these. */
  value?: {now: number; max: number; text?: string}
}
