import {usePreventRemove} from '@react-navigation/native'
import {isOwnStep, navigation} from './navigation'

/** Lets the system's back (key, gesture, browser) do what the screen's own back does. */
export function BackGuard({onBack}: {onBack: () => unknown}) {
  usePreventRemove(true, ({data: {action}}) => {
    const isBack = action.type === 'GO_BACK' || action.type === 'POP'
    if (isBack && !isOwnStep(action)) onBack()
    else navigation.dispatch(action)
  })
  return null
}
