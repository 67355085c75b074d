import type {ScrollViewProps} from 'react-native'

export type ScrollAccessibility = Pick<ScrollViewProps, 'role' | 'aria-label' | 'aria-modal'> & {
  /** The selected row of a wheel. */
  value?: {now: number; max: number; text?: string}
}
