import {useNavigation} from '@react-navigation/native'
import {useEffect, useState} from 'react'
import {StyleSheet} from 'react-native'
import {OrvelLoader} from '../OrvelLoader'
import {Screen} from '../Screen'

/** What a tapped page shows until its code has come: the way back at once, the loader only when it takes longer. */
export function ComingPage() {
  const {canGoBack} = useNavigation()
  const [isLong, setIsLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), 300)
    return () => clearTimeout(timer)
  }, [])
  return (
    <Screen hasBack={canGoBack()} scrolls={false} contentStyle={styles.middle}>
      {isLong && <OrvelLoader size={64} />}
    </Screen>
  )
}

const styles = StyleSheet.create({middle: {alignItems: 'center', justifyContent: 'center'}})
