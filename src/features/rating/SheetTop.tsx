import {StyleSheet, View} from 'react-native'
import {CloseControl} from '@/design/controls/CloseControl'

/** The close button of the sheet that it is rendered in. */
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
