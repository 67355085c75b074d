import {AccessibilityInfo} from 'react-native'

/** Whether the user has asked the system for reduced motion. Animations then show their final state at once. */
export const lessMotion = {isWanted: false}

const take = (isWanted: boolean) => void (lessMotion.isWanted = isWanted)
AccessibilityInfo.isReduceMotionEnabled().then(take, () => {})
AccessibilityInfo.addEventListener('reduceMotionChanged', take)
