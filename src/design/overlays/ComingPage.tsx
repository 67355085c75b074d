import {useNavigation} from '@react-navigation/native'
import {StyleSheet} from 'react-native'
import {Motion} from '../motion/Motion'
import {OrvelLoader} from '../OrvelLoader'
import {Screen} from '../Screen'

/** What a tapped page shows until its code has come: the way back at once, the loader only when it takes longer. */
export function ComingPage() {
  const {canGoBack} = useNavigation()
  return (
    <Screen hasBack={canGoBack()} scrolls={false} contentStyle={styles.middle}>
      <Motion frames={[{opacity: 0}, {opacity: 0}, {opacity: 1}]} ms={600}>
        <OrvelLoader size={64} />
      </Motion>
    </Screen>
  )
}

const styles = StyleSheet.create({middle: {alignItems: 'center', justifyContent: 'center'}})
