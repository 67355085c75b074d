import {Picture} from '../Picture'
import {Tap} from '../Tap'

/** Clears the text field at whose end it stands. */
export const FieldClearButton = ({onTap, colour}: {onTap: () => unknown; colour?: string}) => (
  <Tap onPress={onTap} label="Borrar" reach={10}>
    <Picture name="icon_cancel" width={20} height={20} color={colour} />
  </Tap>
)
