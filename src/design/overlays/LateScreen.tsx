import {useNavigation} from '@react-navigation/native'
import {useEffect, useState, type ComponentType} from 'react'
import {showUnexpectedError} from '../dialogs'
import {ComingPage} from './ComingPage'

type Screen = ComponentType<object>

/** Takes the place of a screen that could not be loaded, and tries again each time it is opened. */
export const lateScreen = (load: () => Promise<Screen>): Screen =>
  function LateScreen(props) {
    const [loaded, setLoaded] = useState<{Screen: Screen}>()
    const {canGoBack, goBack} = useNavigation()
    useEffect(() => {
      let isHere = true
      const tryAgain = async (): Promise<void> => {
        const Screen = await load().catch(() => undefined)
        if (!isHere) return
        if (Screen) return setLoaded({Screen})
        await showUnexpectedError()
        if (!isHere) return
        if (canGoBack()) goBack()
        else await tryAgain()
      }
      void tryAgain()
      return () => void (isHere = false)
    }, [canGoBack, goBack])
    return loaded ? <loaded.Screen {...props} /> : <ComingPage />
  }
