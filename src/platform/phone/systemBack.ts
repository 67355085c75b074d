import {BackHandler} from 'react-native'

/** Hears the system's back before the screens do; true keeps it from them. The result stops listening. */
export function onSystemBack(handle: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle)
  return () => subscription.remove()
}

/** Does in the place of a step back what the screen wants instead. A phone has not taken the step yet. */
export const inPlaceOfStep = (act: () => unknown) => void act()
