import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitWhite} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'

/** Lies over the edge of what is new. */
export function NewBadge() {
  return (
    <View style={styles.badge}>
      <Text style={buildTextStyle({color: kitWhite, size: 12, weight: 500})}>Nuevo</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 24, backgroundColor: kitBlue, pointerEvents: 'none'},
})
