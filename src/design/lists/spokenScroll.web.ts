import type {ScrollViewProps} from 'react-native'
import type {SpokenScroll} from './spokenScrollProps'

/** Returns the accessibility props of a scroll view. */
export const spokenScroll = ({value, ...names}: SpokenScroll): ScrollViewProps => ({
  ...names,
  ...(value && {
    'aria-valuemin': 0,
    'aria-valuemax': value.max,
    'aria-valuenow': value.now,
    'aria-valuetext': value.text,
  }),
})
