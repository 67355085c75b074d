import {useWindowDimensions} from 'react-native'
import {initialWindowMetrics} from 'react-native-safe-area-context'

/** Returns size and safe area of the app, if they are known before the first render. */
export function firstFrame() {
  if (!initialWindowMetrics) return null
  const {frame, insets} = initialWindowMetrics
  return {frame: {...frame, width: phoneWidth(frame.width)}, insets}
}

/** Returns the width of the app. Android ignores the fixed orientation and size of apps on tablets and foldables. */
export const useFrameWidth = () => phoneWidth(useWindowDimensions().width)

/** On windows wider than a phone, the app is centred at phone width, as in a browser. */
const phoneWidth = (window: number) => (window < 500 ? window : 430)
