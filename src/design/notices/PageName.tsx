import {StyleSheet, Text} from 'react-native'
import type {AnyText} from '@/values/records'

/** Names a page that shows no title: screen readers begin there, and a browser tells it in its tab and history. */
export const PageName = ({text}: {text: AnyText}) => (
  <Text role="heading" style={unseen}>
    {text}
  </Text>
)

// Phones pass by what is not there at all.
export const {unseen} = StyleSheet.create({
  unseen: {position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01},
})
