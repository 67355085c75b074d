import type {ScrollViewProps} from 'react-native'
import type {ScrollAccessibility} from './scrollAccessibility'

/**
 * Returns the accessibility props of a scroll view. On phones, `ScrollView` does not translate ARIA props as other
 * components do.
 */
export const scrollAccessibilityProps = ({role, value, ...names}: ScrollAccessibility): ScrollViewProps => ({
  role,
  accessibilityLabel: names['aria-label'],
  accessibilityViewIsModal: names['aria-modal'],
  accessibilityValue: value && {min: 0, ...value},
})
