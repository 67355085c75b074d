import {StyleSheet, View} from 'react-native'
import {CloseControl} from '@/design/controls/CloseControl'

/** The cross that closes the sheet around it. */
export function SheetTop() {
  return (
    <View style={styles.row}>
      <CloseControl on="sheet" />
    </View>
  )
}

const styles = StyleSheet.create({
  row: {alignItems: 'flex-end'},
})
