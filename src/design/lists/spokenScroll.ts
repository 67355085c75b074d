import type {ScrollViewProps} from 'react-native'
import type {SpokenScroll} from './spokenScrollProps'

/**
 * Returns the accessibility props of a scroll view. On phones, `ScrollView` does not translate ARIA props as other
 * components do.
 */
export const spokenScroll = ({role, value, ...names}: SpokenScroll): ScrollViewProps => ({
  role,
  accessibilityLabel: names['aria-label'],
  accessibilityViewIsModal: names['aria-modal'],
  accessibilityValue: value && {min: 0, ...value},
})
