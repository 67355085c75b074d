/*
 * Draws a title, the password rule and two password fields whose texts belong to the parent. Each
 * keystroke goes up through a callback and comes back as a prop, from which the error is worked
 * out anew. Both fields have the same limit of 40 characters, because a shorter one in the second
 * would make a long password impossible to repeat.
 */
import {Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {TextField} from '@/design/TextField'
import {passwordsDiffer} from '@/values/inputChecks'

type NewPasswordFieldsProps = {
  title: string
  password: string
  repeated: string
  onPassword: (text: string) => void
  onRepeated: (text: string) => void
  repeatedLabel: string
  /**
   * The focus callbacks may return anything, since their result is not used here.
   */
  onPasswordFocus?: () => unknown
  onRepeatedFocus?: () => unknown
}

/** Two fields for a new password. `passwordsMatch` decides whether it can be saved. */
export function NewPasswordFields({title, password, repeated, repeatedLabel, ...on}: NewPasswordFieldsProps) {
  // Appears under the second field and is derived on each render, so it goes away as soon as the
  // texts agree, whichever field was corrected.
  const error = passwordsDiffer(password, repeated) ? 'Las contraseñas no coinciden, inténtalo de nuevo' : undefined
  return (
    <>
      <Heading size={16}>{title}</Heading>
      {scaledDimension(0.5)}
      <Text style={bodyTextStyle16(kitGreyText)}>
        Por seguridad, debes crear una contraseña de al menos 8 caracteres que incluya números y letras.
      </Text>
      {scaledDimension(1)}
      <TextField
        label="Contraseña"
        secure
        autoComplete="new-password"
        submitKey="next"
        maxLength={40}
        value={password}
        onChange={on.onPassword}
        onFocus={on.onPasswordFocus}
      />
      {scaledDimension(1)}
      <TextField
        label={repeatedLabel}
        secure="always"
        autoComplete="new-password"
        maxLength={40}
        value={repeated}
        onChange={on.onRepeated}
        onFocus={on.onRepeatedFocus}
        error={error}
      />
    </>
  )
}
