import {useEffect, useState} from 'react'
import {StyleSheet, View, type LayoutChangeEvent} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {setScreenSize} from '../design/screen'
import {OrvelToastView} from '../design/toast'
import {WaitingLayer} from '../design/waiting'
import {loadFonts} from '../platform/fonts'
import './developers'
import {RootView} from './RootView'

export function AppShell() {
  const [hasSize, setHasSize] = useState(false)
  const [hasFonts, setHasFonts] = useState(false)
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    if (layout.width <= 0 || layout.height <= 0) return
    setScreenSize(layout.width, layout.height)
    setHasSize(true)
  }
  useEffect(() => void loadFonts().then(() => setHasFonts(true)), [])
  return (
    <SafeAreaProvider style={styles.fill}>
      <View style={styles.fill} onLayout={measure}>
        {hasSize && hasFonts && <RootView />}
        <OrvelToastView />
        <WaitingLayer />
      </View>
    </SafeAreaProvider>
  )
}

const styles = StyleSheet.create({fill: {flex: 1}})
