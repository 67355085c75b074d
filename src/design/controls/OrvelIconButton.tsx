import {Picture} from '../Picture'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

type OrvelIconButtonProps = {
  /** Text for screen readers. */
  label: AnyText
  asset: string
  /** Width. The height follows from the icon. */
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
