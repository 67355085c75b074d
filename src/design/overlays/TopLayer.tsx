import {StyleSheet, View} from 'react-native'
import type {TopLayerProps} from './topLayerProps'

/** A layer above everything, including dialogs and sheets. Touches pass through its empty parts. */
export function TopLayer({children}: TopLayerProps) {
  return <View style={styles.layer}>{children}</View>
}

// React Native Web only supports "box-none" in styles from `StyleSheet.create`.
const styles = StyleSheet.create({layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'}})
