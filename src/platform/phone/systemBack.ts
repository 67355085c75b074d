import {BackHandler} from 'react-native'

/**
 * Calls `handle` at the system's back, before the screens. When it returns `true`, the screens are not called. Returns
 * a function that removes it.
 */
export function onSystemBack(handle: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle)
  return () => subscription.remove()
}

/** Runs `act` instead of going back. On phones this can happen at once, because the screen has not changed yet. */
export const inPlaceOfStep = (act: () => unknown) => void act()
