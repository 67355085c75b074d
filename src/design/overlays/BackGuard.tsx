import {usePreventRemove} from '@react-navigation/native'
import {useEffect} from 'react'
import {onSystemBack} from '@/platform/phone/systemBack'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {isSystemStep, navigation} from '../navigation'
import {ignoresSystemStep} from './holdBack'

/** Redirects the system's back (key, gesture, browser) to the action of the screen's back button. */
export function BackGuard({onBack}: {onBack: () => unknown}) {
  usePreventRemove(true, ({data: {action}}) => {
    if (ignoresSystemStep(action)) return
    if (isSystemStep(action)) void onBack()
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
