/*
 * Makes a picture tappable at its own size, with the label as its text for screen readers and a
 * pale navy highlight cut to round corners.
 */
import {kitNavy, withOpacity} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

type OrvelImageButtonProps = {label: AnyText; asset: string; onPressed?: () => unknown}

export function OrvelImageButton({label, asset, onPressed}: OrvelImageButtonProps) {
  return (
    <Tap onPress={onPressed} label={label} highlight={withOpacity(kitNavy, 0.2)} reach={8} style={{borderRadius: 50}}>
      <Picture name={asset} />
    </Tap>
  )
}
