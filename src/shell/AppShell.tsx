import {useEffect, useState} from 'react'
import {StyleSheet, View, type LayoutChangeEvent} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {setScreenSize} from '@/design/screen'
import {OrvelToastView} from '@/design/toast'
import {WaitingLayer} from '@/design/waiting'
import {loadFonts, startsWithFonts} from '@/platform/phone/fonts'
import {firstFrame, useFrameWidth} from '@/platform/phone/frame'
import {hideStartPicture, keepStartPicture} from '@/platform/phone/startPicture'
import {untilDrawn} from '@/values/pause'
import './developers'
import {RootView} from './RootView'
import {beginPage} from './startServices'
import {tapGuard} from './tapGuard'

keepStartPicture()

export function AppShell() {
  const width = useFrameWidth()
  const [metrics] = useState(firstFrame)
  const [hasSize, setHasSize] = useState(() => takeSize(metrics?.frame))
  const [hasFonts, setHasFonts] = useState(startsWithFonts)
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    if (takeSize(layout)) setHasSize(true)
  }
  const isReady = hasSize && hasFonts
  useEffect(() => void beginPage(), [])
  useEffect(() => void loadFonts().then(() => setHasFonts(true)), [])
  useEffect(() => {
    if (isReady) void untilDrawn().then(hideStartPicture)
  }, [isReady])
  return (
    <SafeAreaProvider initialMetrics={metrics} style={[styles.frame, {width}]}>
      <View {...tapGuard} style={styles.fill} onLayout={measure}>
        <WaitingLayer pages={isReady && <RootView />}>
          <OrvelToastView />
        </WaitingLayer>
      </View>
    </SafeAreaProvider>
  )
}

/** The scale depends on the size of the frame, so nothing is rendered before it is known. */
function takeSize(frame?: {width: number; height: number}) {
  if (!frame || frame.width <= 0 || frame.height <= 0) return false
  setScreenSize(frame.width, frame.height)
  return true
}

const styles = StyleSheet.create({fill: {flex: 1}, frame: {flex: 1, alignSelf: 'center'}})
