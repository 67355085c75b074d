import {Picture} from '../Picture'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

type OrvelIconButtonProps = {
  /** What a screen reader says in place of the icon. */
  label: AnyText
  asset: string
  /** The width; the height follows the icon. */
  size: number
  color: string
  onPressed?: () => unknown
}

export function OrvelIconButton({label, asset, size, color, onPressed}: OrvelIconButtonProps) {
  return (
    <Tap onPress={onPressed} label={label} reach={Math.max(0, (40 - size) / 2)} style={{alignSelf: 'center'}}>
      <Picture name={asset} width={size} color={color} />
    </Tap>
  )
}
