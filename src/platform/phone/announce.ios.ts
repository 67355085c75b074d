import {AccessibilityInfo} from 'react-native'

/** An iPhone's screen reader is told what others hear by themselves. */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text)
