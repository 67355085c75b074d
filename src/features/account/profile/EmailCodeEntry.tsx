/*
 * Lets the user type the six-digit code and shows why a code was refused. The state lives in the
 * validation object: typing, clearing and the countdown's ticks all go to it, and the field and
 * the notice render again from its code and error.
 */
import {observer} from 'mobx-react-lite'
import type {Ref} from 'react'
import {Keyboard} from 'react-native'
import {CodeValidityCountdown} from '@/design/notices/CodeValidityCountdown'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {OrvelNoticeChip} from '@/design/notices/OrvelNoticeChip'
import {kitRed} from '@/design/palette'
import {scaledDimension} from '@/design/text'
import {TextField, type TextFieldHandle} from '@/design/TextField'
import type {EmailValidation} from './EmailValidation'

/** In characters. Errors of this length also appear in a notice, shorter ones only below the field. */
const bannerLength = 8

export const EmailCodeEntry = observer(function EmailCodeEntry({
  validation,
  ref,
}: {
  validation: EmailValidation
  ref: Ref<TextFieldHandle>
}) {
  // Both are read during rendering, which is what makes the observer follow them.
  const {code, error} = validation
  const submit = () => {
    // The submit key can be pressed at any length. A code such as "12345" ends here, with the
    // keyboard still open and no request made.
    if (code.length < 6) return
    Keyboard.dismiss()
    void validation.confirmEmailCode()
  }
  return (
    <>
      <TextField
        ref={ref}
        label="Código"
        hint="Ingresa código 6 dígitos"
        keyboard="numeric"
        autoComplete="one-time-code"
        submitKey="next"
        maxLength={6}
        allowed={/\d/}
        value={code}
        onChange={validation.onEmailCodeChanged}
        onSubmit={submit}
        error={error}
        trailing={error ? <FieldClearButton onTap={validation.resetEmailCode} colour={kitRed} /> : undefined}
      />
      {scaledDimension(0.5)}
      <CodeValidityCountdown active onTick={validation.onCountdown} />
      {error.length >= bannerLength && <OrvelNoticeChip message={error} iconSize={14} />}
    </>
  )
})
