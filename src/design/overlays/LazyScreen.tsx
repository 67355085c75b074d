import {useNavigation, useRoute} from '@react-navigation/native'
import {useEffect, useState, type ComponentType} from 'react'
import {untilDrawn} from '@/values/pause'
import {showUnexpectedError} from '../dialogs'
import {drawInPieces} from '../drawInPieces'
import {closeScreen, openRoutes} from '../navigation'
import {LoadingPage} from './LoadingPage'
import {holdBack} from './isStepRefused'

type Screen = ComponentType<object>

export type LateScreenOptions = {
  find: () => Screen | undefined
  fetch: () => Promise<unknown>
  /** Its bar with the way back is there before the rest, also when the rest takes a moment only. */
  hasBar?: boolean
  /** What the page begins with: it leaves with the tap, and the page gets the answer as `asked`. */
  ask?: () => Promise<unknown>
}

type Shown = {Screen?: Screen; asked?: Promise<unknown>}

/**
 * A screen whose code comes with its first use; where that fails, each opening tries again. A page that comes over
 * another answers the tap at once, empty or with its bar, and is then drawn in pieces. React's own `lazy` keeps what has
 * come back for up to 300 ms.
 */
export const lazyScreen = ({find, fetch, hasBar = false, ask}: LateScreenOptions): Screen =>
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
        // Another page's message may lie over it.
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
