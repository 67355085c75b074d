import {usePreventRemove} from '@react-navigation/native'
import {useEffect} from 'react'
import {inPlaceOfStep, onSystemBack} from '@/platform/phone/systemBack'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {isOwnStep, navigation} from '../navigation'
import {isStepRefused} from './isStepRefused'

/** Redirects the system's back (key, gesture, browser) to the action of the screen's back button. */
export function BackGuard({onBack}: {onBack: () => unknown}) {
  usePreventRemove(true, ({data: {action}}) => {
    if (isStepRefused(action)) return
    // A web page in a frame may have added entries to the browser's history, so that its back skips several screens of
    // the app.
    const isBack = ['GO_BACK', 'POP', 'RESET'].includes(action.type)
    if (isBack && !isOwnStep(action)) inPlaceOfStep(onBack)
    else navigation.dispatch(action)
  })
  // On the lowest screen there is nothing to remove, and Android would close the app.
  const goBackFromLowest = useEffectEvent(() => {
    if (navigation.canGoBack()) return false
    void onBack()
    return true
  })
  useEffect(() => onSystemBack(() => goBackFromLowest()), [])
  return null
}
