import {useClose} from '../overlays/closing'
import {CornerControl, type CornerControlProps} from './CornerControl'

/** The back button in a bar, or over a picture or map. Without `onPress` it closes the page. */
export function BackControl({onPress, ...look}: CornerControlProps) {
  const close = useClose()
  const icon = 'lib/assets/svg/back_arrow.svg'
  return <CornerControl icon={icon} label="Volver" onPress={onPress ?? (() => close())} {...look} />
}
