import {useClose} from '../overlays/closing'
import {CornerControl, type CornerControlProps} from './CornerControl'

let steps = 0

/** Returns how often the user has pressed a back button. */
export const countStepsBack = () => steps

/** The back button in a bar, or over a picture or map. Without `onPress` it closes the page. */
export function BackControl({onPress, ...look}: CornerControlProps) {
  const close = useClose()
  const icon = 'lib/assets/svg/back_arrow.svg'
  const goBack = () => {
    steps++
    return onPress ? onPress() : close()
  }
  return <CornerControl icon={icon} label="Volver" onPress={goBack} {...look} />
}
