import {AccessibilityInfo} from 'react-native'

/** Announces a text to the screen reader. iOS has no live regions. */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text)
