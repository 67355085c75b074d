import {AccessibilityInfo} from 'react-native'

/** What the person has asked their phone for: who wants less motion sees at once where it ends. */
export const lessMotion = {isWanted: false}

const take = (isWanted: boolean) => void (lessMotion.isWanted = isWanted)
AccessibilityInfo.isReduceMotionEnabled().then(take, () => {})
AccessibilityInfo.addEventListener('reduceMotionChanged', take)
