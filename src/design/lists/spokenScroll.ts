import type {ScrollViewProps} from 'react-native'
import type {SpokenScroll} from './spokenScrollProps'

/** What a screen reader hears of a scrolling view: phones do not translate its names as they do those of others. */
export const spokenScroll = ({role, value, ...names}: SpokenScroll): ScrollViewProps => ({
  role,
  accessibilityLabel: names['aria-label'],
  accessibilityViewIsModal: names['aria-modal'],
  accessibilityValue: value && {min: 0, ...value},
})
