import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'

/** Lies over everything, dialogs and sheets too; touches pass where nothing is drawn. */
export function TopLayer({children}: {children: ReactNode}) {
  return <View style={[StyleSheet.absoluteFill, {pointerEvents: 'box-none'}]}>{children}</View>
}
