import type {ScrollViewProps} from 'react-native'
import type {ScrollAccessibility} from './scrollAccessibility'

/** Returns the accessibility props of a scroll view. */
export const scrollAccessibilityProps = ({value, ...names}: ScrollAccessibility): ScrollViewProps => ({
  ...names,
  ...(value && {
    'aria-valuemin': 0,
    'aria-valuemax': value.max,
    'aria-valuenow': value.now,
    'aria-valuetext': value.text,
  }),
})
