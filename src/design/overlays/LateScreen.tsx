import {useNavigation} from '@react-navigation/native'
import {startTransition, useEffect, useState, type ComponentType} from 'react'
import {untilDrawn} from '../../values/pause'
import {showUnexpectedError} from '../dialogs'
import {ComingPage} from './ComingPage'

type Screen = ComponentType<object>
type Shown = {Screen?: Screen; asked?: Promise<unknown>}

/**
 * A screen whose code comes with its first use; where that fails, each opening tries again. A page that comes over
 * another shows its bar first, so that the tap is answered at once, and is then drawn in pieces. React's own `lazy`
 * keeps what has come back for up to 300 ms.
 */
export const lateScreen = (
  find: () => Screen | undefined,
  fetch: () => Promise<unknown>,
  ask?: () => Promise<unknown>,
): Screen =>
  function LateScreen(props) {
    const {canGoBack, goBack} = useNavigation()
    const [{Screen, asked}, show] = useState<Shown>(() => ({Screen: canGoBack() ? undefined : find()}))
    useEffect(() => {
      if (Screen) return
      let isHere = true
      const asked = ask?.()
      const tryAgain = async (): Promise<void> => {
        await Promise.all([fetch().catch(() => undefined), untilDrawn()])
        if (!isHere) return
        if (find()) return startTransition(() => show({Screen: find(), asked}))
        await showUnexpectedError()
        if (!isHere) return
        if (canGoBack()) goBack()
        else await tryAgain()
      }
      void tryAgain()
      return () => void (isHere = false)
    }, [Screen, canGoBack, goBack])
    return Screen ? <Screen {...props} {...(asked && {asked})} /> : <ComingPage />
  }
