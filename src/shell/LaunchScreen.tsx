import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {Picture} from '@/design/Picture'
import {kitDeepBlue} from '@/design/palette'
import {untilDrawn} from '@/values/pause'
import {firstScreenFetched, launch} from './launch'
import {startServices} from './startServices'

/** Shown while the phone is being registered. Each return to this screen registers it again. */
export function LaunchScreen() {
  useEffect(() => {
    launch()
    // When this screen closes, the services start as soon as the next screen has been rendered.
    return () => void firstScreenFetched.then(untilDrawn).then(startServices)
  }, [])
  return (
    <View style={styles.page}>
      <LightStatusBar />
      <Motion frames={[{}, {scale: 1.08}, {}]} ms={1600} loops curve="ease-in-out">
        <Picture name="lib/assets/anim/splash_final.json" size={96} label="Orvel" />
      </Motion>
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: kitDeepBlue},
})
