import {usePreventRemove} from '@react-navigation/native'
import {useEffect} from 'react'
import {onSystemBack} from '@/platform/phone/systemBack'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {isOwnStep, navigation} from '../navigation'
import {isStepRefused} from './isStepRefused'

/** Redirects the system's back (key, gesture, browser) to the action of the screen's back button. */
export function BackGuard({onBack}: {onBack: () => unknown}) {
  usePreventRemove(true, ({data: {action}}) => {
    if (isStepRefused(action)) return
    // The browser's back may arrive as a step over several screens, because a web page in a frame has added entries to
    // the history.
    const isBack = ['GO_BACK', 'POP', 'RESET'].includes(action.type)
    if (isBack && !isOwnStep(action)) void onBack()
    else navigation.dispatch(action)
  })
  // `usePreventRemove` ignores the lowest screen, because it is never removed: Android would close the app.
  const goBackFromLowest = useEffectEvent(() => {
    if (navigation.canGoBack()) return false
    void onBack()
    return true
  })
  useEffect(() => onSystemBack(() => goBackFromLowest()), [])
  return null
}
