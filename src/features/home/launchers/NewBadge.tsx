/*
 * Draws the label "Nuevo"; the caller places it over a card, tile or button.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitWhite} from '@/design/palette'
import {mediumTextStyle12} from '@/design/text'

/** A badge on the edge of a new service. */
export function NewBadge() {
  return (
    <View style={styles.badge}>
      <Text style={mediumTextStyle12(kitWhite)}>Nuevo</Text>
    </View>
  )
}

/**
 * Without pointerEvents 'none', the badge would catch taps meant for the service.
 */
const styles = StyleSheet.create({
  badge: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 24, backgroundColor: kitBlue, pointerEvents: 'none'},
})
