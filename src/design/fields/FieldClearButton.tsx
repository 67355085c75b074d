import {View} from 'react-native'
import {Picture} from '../Picture'
import {Tap} from '../Tap'

/** Keeps the focus in the field, so that the user can type on. In browsers this button would take it, and disappear. */
const leaveFocus: object = {onMouseDown: (event: Event) => event.preventDefault()}

/** Clears the text field at whose end it stands. */
export const FieldClearButton = ({onTap, colour}: {onTap: () => unknown; colour?: string}) => (
  <View {...leaveFocus}>
    <Tap onPress={onTap} label="Borrar" reach={10}>
      <Picture name="icon_cancel" width={20} height={20} color={colour} />
    </Tap>
  </View>
)
