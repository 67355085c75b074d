import {PixelRatio} from 'react-native'

/** By how much the system enlarges every text of the app. */
export const fontScale = (): number => PixelRatio.getFontScale()
