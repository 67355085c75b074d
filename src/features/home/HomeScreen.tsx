/*
 * Puts home together and owns its HomeArrangement. Header and bar are drawn first, the body later.
 * The arrangement follows the data as long as the screen is mounted, is told when the screen gains
 * or loses focus, and hears of each touch before the touched element does. The body reports
 * whether it is at the top, which sets the size of the header.
 */
import {useFocusEffect} from '@react-navigation/native'
import {useContext, useEffect, useState} from 'react'
import {StatusBar, StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {drawInPieces} from '@/design/drawInPieces'
import {paleGround} from '@/design/palette'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {log} from '@/platform/log'
import {updateModuleName} from '@/session/moduleName'
import {useTermsPrompts} from '@/features/account'
import {syncPendingReviewDate} from '@/features/rating'
import {HomeArrangement} from './HomeArrangement'
import {HomeBody} from './HomeBody'
import {barHeight, HomeBottomBar} from './HomeBottomBar'
import {headerHeight, HomeHeader} from './HomeHeader'

/**
 * Runs each time home gets the focus, not only on the first opening. It stands outside the
 * component because `useFocusEffect` runs again whenever it gets a new function.
 */
function begin() {
  void updateModuleName('orvel_app')
  triggerInAppMessage('home_dravi')
  syncPendingReviewDate().catch(error => log.error('[syncPendingReviewDate] error ', error))
}

export function HomeScreen() {
  const {top = 0, bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const [isAtTop, setIsAtTop] = useState(true)
  useTermsPrompts()
  useFocusEffect(begin)
  // The initializer keeps one arrangement for the life of the screen; a new one at each render
  // would lose the time of the last touch.
  const [arrangement] = useState(() => new HomeArrangement())
  useEffect(() => arrangement.follow(), [arrangement])
  // `watch` can be passed without its object because the class binds its methods. The function it
  // returns runs on blur and applies the pending changes out of sight.
  useFocusEffect(arrangement.watch)

  // Header and bar are rendered at once. The body follows in pieces, so that touches are handled in between.
  const [hasBody, setHasBody] = useState(false)
  useEffect(() => drawInPieces(() => setHasBody(true)), [])

  // The capture handler is asked before any child. Returning false notes the time but leaves the
  // touch to the button under the finger.
  const touch = () => {
    arrangement.touch()
    return false
  }
  return (
    <View style={styles.screen} onStartShouldSetResponderCapture={touch}>
      <StatusBar barStyle="dark-content" />
      {/* Both lie over the page, but come first for keyboards and screen readers. */}
      <HomeHeader isExpanded={isAtTop} top={top} />
      <HomeBottomBar />
      {hasBody && (
        <HomeBody
          arrangement={arrangement}
          top={top + headerHeight}
          bottom={barHeight(bottom)}
          onScrolled={setIsAtTop}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({screen: {flex: 1, backgroundColor: paleGround}})
