import {scaledDimension} from '../../../design/text'
import {TextField} from '../../../design/TextField'
import {passwordsDiffer} from '../../../values/inputChecks'

type NewPasswordFieldsProps = {
  password: string
  repeated: string
  onPassword: (text: string) => void
  onRepeated: (text: string) => void
  repeatedLabel: string
  onPasswordFocus?: () => unknown
  onRepeatedFocus?: () => unknown
}

/** A password that is typed twice. Whether it may be saved, `passwordsMatch` tells. */
export function NewPasswordFields({password, repeated, repeatedLabel, ...on}: NewPasswordFieldsProps) {
  const error = passwordsDiffer(password, repeated) ? 'Las contraseñas no coinciden, inténtalo de nuevo' : undefined
  return (
    <>
      <TextField
        label="Contraseña"
        secure
        autoComplete="new-password"
        maxLength={40}
        value={password}
        onChange={on.onPassword}
        onFocus={on.onPasswordFocus}
        error={error}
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
