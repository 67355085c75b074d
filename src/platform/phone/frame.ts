import {useWindowDimensions} from 'react-native'
import {initialWindowMetrics} from 'react-native-safe-area-context'

/** Size and safe edges of the app's frame, as far as they are known before anything has been drawn. */
export function firstFrame() {
  if (!initialWindowMetrics) return null
  const {frame, insets} = initialWindowMetrics
  return {frame: {...frame, width: phoneWidth(frame.width)}, insets}
}

/** The app's own width: Android turns and widens apps on tablets and unfolded phones, whatever they ask for. */
export const useFrameWidth = () => phoneWidth(useWindowDimensions().width)

/** Wider than any phone: the app stays a phone in the middle, as in a browser. */
const phoneWidth = (window: number) => (window < 500 ? window : 430)
