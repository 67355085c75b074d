import {usePreventRemove} from '@react-navigation/native'
import {useEffect} from 'react'
import {inPlaceOfStep, onSystemBack} from '@/platform/phone/systemBack'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {isOwnStep, navigation} from '../navigation'
import {isStepRefused} from './isStepRefused'

/** Lets the system's back (key, gesture, browser) do what the screen's own back does. */
export function BackGuard({onBack}: {onBack: () => unknown}) {
  usePreventRemove(true, ({data: {action}}) => {
    if (isStepRefused(action)) return
    // A page in a frame may have added to the browser's history: its back is then more than one step of the app.
    const isBack = ['GO_BACK', 'POP', 'RESET'].includes(action.type)
    if (isBack && !isOwnStep(action)) inPlaceOfStep(onBack)
    else navigation.dispatch(action)
  })
  // Nothing would be removed from under the only screen: Android would leave the app.
  const goBackFromLowest = useEffectEvent(() => {
    if (navigation.canGoBack()) return false
    void onBack()
    return true
  })
  useEffect(() => onSystemBack(() => goBackFromLowest()), [])
  return null
}
