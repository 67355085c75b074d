import {initialWindowMetrics} from 'react-native-safe-area-context'

/** Size and safe edges of the app's frame, as far as they are known before anything has been drawn. */
export const firstFrame = () => initialWindowMetrics
