import {Text} from 'react-native'
import {unseen} from './PageName'
import type {AnyText} from '@/values/records'

/** Invisible text that screen readers announce when it appears and when it changes. */
export const LiveRegion = ({text}: {text: AnyText}) => (
  <Text aria-live="polite" style={unseen}>
    {text}
  </Text>
)
