import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelLoader} from '../OrvelLoader'
import {Screen} from '../Screen'
import type {AnyText} from '@/values/records'

type ComingPageProps = {
  title?: AnyText
  /** Whoever sees it has been waiting already. */
  hasWaited?: boolean
}

/**
 * What a tapped page shows until all of it has come: the way back at once, the loader only when it takes longer. That one
 * stands where the waiting overlay has it.
 */
export function LoadingPage({title, hasWaited = false}: ComingPageProps) {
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
