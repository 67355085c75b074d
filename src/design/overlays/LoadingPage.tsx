import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelLoader} from '../OrvelLoader'
import {Screen} from '../Screen'
import type {AnyText} from '@/values/records'

type LoadingPageProps = {
  title?: AnyText
  /** The user has already waited, so the loading indicator appears at once. */
  hasWaited?: boolean
}

/**
 * Shown until the opened page has loaded: the back button at once, the loading indicator only when it takes longer. The
 * indicator is at the same place as in the waiting overlay.
 */
export function LoadingPage({title, hasWaited = false}: LoadingPageProps) {
  const {canGoBack} = useNavigation()
  const [isLong, setIsLong] = useState(hasWaited)
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), 300)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={styles.page}>
      <Screen title={title} hasBack={canGoBack()} scrolls={false} />
      {isLong && (
        <View style={styles.middle}>
          <OrvelLoader size={64} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1},
  middle: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
})
