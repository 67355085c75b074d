import {useNavigation} from '@react-navigation/native'
import {useEffect, useState, type ComponentType} from 'react'
import {showUnexpectedError} from '../dialogs'
import {ComingPage} from './ComingPage'

type Screen = ComponentType<object>

/**
 * A screen whose code comes with its first use; where that fails, each opening tries again. React's own `lazy` keeps
 * what has come back for up to 300 ms.
 */
export const lateScreen = (find: () => Screen | undefined, fetch: () => Promise<unknown>): Screen =>
  function LateScreen(props) {
    const [{Screen}, show] = useState(() => ({Screen: find()}))
    const {canGoBack, goBack} = useNavigation()
    useEffect(() => {
      if (Screen) return
      let isHere = true
      const tryAgain = async (): Promise<void> => {
        await fetch().catch(() => undefined)
        if (!isHere) return
        if (find()) return show({Screen: find()})
        await showUnexpectedError()
        if (!isHere) return
        if (canGoBack()) goBack()
        else await tryAgain()
      }
      void tryAgain()
      return () => void (isHere = false)
    }, [Screen, canGoBack, goBack])
    return Screen ? <Screen {...props} /> : <ComingPage />
  }
