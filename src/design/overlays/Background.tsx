import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import type {BackgroundProps} from './backgroundProps'
import {returnToPressed} from './focus'

/**
 * Content that an overlay may cover. Meanwhile screen readers can't reach it; afterwards they return to their place.
 */
export function Background({isCovered, children}: BackgroundProps) {
  useEffect(() => (isCovered ? returnToPressed : undefined), [isCovered])
  return (
    // `collapsable` keeps React Native from moving all pages to another native view when `aria-hidden` changes.
    <View collapsable={false} aria-hidden={isCovered} style={styles.fill}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({fill: {flex: 1}})
