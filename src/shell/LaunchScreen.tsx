import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {Picture} from '../design/Picture'
import {kitWhite} from '../design/palette'
import {launch} from './launch'
import {startServices} from './startServices'

/** What the person sees while the phone is being registered; each return to it registers the phone anew. */
export function LaunchScreen() {
  useEffect(() => {
    void launch()
    // When the first real screen has taken its place.
    return () => void startServices()
  }, [])
  return (
    <View style={styles.page}>
      <Picture name="lib/assets/dravi_orvel.png" width={160} label="Orvel" />
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: kitWhite},
})
