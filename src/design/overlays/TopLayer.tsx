import {StyleSheet, View} from 'react-native'
import type {TopLayerProps} from './topLayerProps'

/** Lies over everything, dialogs and sheets too; touches pass where nothing is drawn. */
export function TopLayer({children}: TopLayerProps) {
  return <View style={styles.layer}>{children}</View>
}

// Only a style that is created knows "box-none" in a browser.
const styles = StyleSheet.create({layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'}})
