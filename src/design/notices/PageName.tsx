import {StyleSheet, Text} from 'react-native'
import type {AnyText} from '@/values/records'

/**
 * An invisible heading for a page without a title. Screen readers start there, and browsers show it in the tab and the
 * history.
 */
export const PageName = ({text}: {text: AnyText}) => (
  <Text role="heading" style={unseen}>
    {text}
  </Text>
)

// Nearly transparent, because screen readers on phones skip elements that are fully hidden.
export const {unseen} = StyleSheet.create({
  unseen: {position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01},
})
