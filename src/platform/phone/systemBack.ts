import {BackHandler} from 'react-native'

/** Hears the system's back before the screens do; true keeps it from them. The result stops listening. */
export function onSystemBack(handle: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle)
  return () => subscription.remove()
}
