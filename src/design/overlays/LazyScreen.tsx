import {useNavigation, useRoute} from '@react-navigation/native'
import {useEffect, useState, type ComponentType} from 'react'
import {untilDrawn} from '@/values/pause'
import {showUnexpectedError} from '../dialogs'
import {drawInPieces} from '../drawInPieces'
import {closeScreen, openRoutes} from '../navigation'
import {LoadingPage} from './LoadingPage'
import {holdBack} from './holdBack'

type Screen = ComponentType<object>

export type LazyScreenOptions = {
  find: () => Screen | undefined
  fetch: () => Promise<unknown>
  /** Shows the top bar with the back button while the code is loading. */
  hasBar?: boolean
  /** A request that starts when the screen opens. The screen gets its promise as `asked`. */
  ask?: () => Promise<unknown>
}

type Shown = {Screen?: Screen; asked?: Promise<unknown>}

/**
 * A screen whose code is loaded on first use. After a failure, each opening tries again. A page over another one opens
 * at once, empty or with its top bar, and then renders in small steps. React's own `lazy` may delay loaded content for
 * up to 300 ms.
 */
export const lazyScreen = ({find, fetch, hasBar = false, ask}: LazyScreenOptions): Screen =>
  function LazyScreen(props) {
    const {canGoBack} = useNavigation()
    const {key} = useRoute()
    const [isThere] = useState(() => !!find())
    const [{Screen, asked}, show] = useState<Shown>(() => ({Screen: canGoBack() ? undefined : find()}))
    useEffect(() => {
      if (Screen) return
      let isHere = true
      let stopWaiting: (() => void) | undefined
      const letBack = isThere ? holdBack() : undefined
      const asked = ask?.()
      const tryAgain = async (): Promise<void> => {
        await Promise.all([fetch().catch(() => undefined), untilDrawn()])
        if (!isHere) return
        const page = {Screen: find(), asked}
        if (page.Screen) {
          stopWaiting = drawInPieces(() => show(page))
          return
        }
        await showUnexpectedError()
        if (!isHere) return
        // `closeScreen` with the key closes exactly this page, even if a message of another page lies over it.
        if (openRoutes()[0]?.key === key) await tryAgain()
        else closeScreen(key)
      }
      void tryAgain()
      return () => {
        isHere = false
        stopWaiting?.()
        letBack?.()
      }
    }, [Screen, isThere, key])
    if (Screen) return <Screen {...props} {...(asked && {asked})} />
    return isThere && !hasBar ? null : <LoadingPage />
  }
