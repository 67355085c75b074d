import {ImpactFeedbackStyle, impactAsync} from 'expo-haptics'
import {log} from '../log'

/** Vibrates briefly after a touch. */
export function tapFeedback(strength: 'light' | 'medium') {
  const style = strength === 'light' ? ImpactFeedbackStyle.Light : ImpactFeedbackStyle.Medium
  impactAsync(style).catch(error => log.debug('[tapFeedback]', error))
}
