import {useClose} from '../overlays/closing'
import {CornerControl, type CornerControlProps} from './CornerControl'

/**
 * The close button of a page, sheet or dialog, which it closes if there is no `onPress`. A sheet that slides back down
 * shows an arrow instead: set `icon`.
 */
export function CloseControl({
  onPress,
  icon = 'lib/assets/svg/icon_close.svg',
  ...look
}: CornerControlProps & {icon?: string}) {
  const close = useClose()
  return <CornerControl icon={icon} label="Cerrar" onPress={onPress ?? (() => close())} {...look} />
}
