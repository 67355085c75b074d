import {BackHandler} from 'react-native'

/**
 * Calls `handle` at the system's back, before the screens. When it returns `true`, the screens are not called. Returns
 * a function that removes it.
 */
export function onSystemBack(handle: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle)
  return () => subscription.remove()
}
