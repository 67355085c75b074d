/*
 * Renders a wide button in the text style, with blue at 5% opacity as its fill while it is
 * enabled.
 */
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue, withOpacity} from '@/design/palette'

/** The secondary one of two buttons. */
export function PaleButton({label, onPressed}: {label: string; onPressed: () => unknown}) {
  const style = OrvelButtonStyle.text.copyWith({enabledFillColor: withOpacity(kitBlue, 0.05)})
  return <OrvelButton label={label} style={style} wide onPressed={onPressed} />
}
