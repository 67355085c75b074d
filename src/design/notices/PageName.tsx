import {StyleSheet, Text} from 'react-native'

/** Names a page that shows no title: screen readers begin there, and a browser tells it in its tab and history. */
export const PageName = ({text}: {text: string}) => (
  <Text role="heading" style={styles.unseen}>
    {text}
  </Text>
)

const styles = StyleSheet.create({
  // Phones pass by what is not there at all.
  unseen: {position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01},
})
