/*
 * Takes the six-digit code and submits the deletion as soon as the field is complete, without a
 * button. Two links request another code, by SMS or by call, through the same form that the
 * previous page filled in, so the reason and comment go along with the code. Both links hand the
 * field to `thenFocus` together with their request.
 */
import {useRef} from 'react'
import {Text, type TextInput} from 'react-native'
import {OtherWay} from '../OtherWay'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension, titleTextStyle16} from '@/design/text'
import {OtpPinField} from '../OtpPinField'
import {TextLink} from '../TextLink'
import {thenFocus} from '../thenFocus'
import {accountDeletion} from './AccountDeletionController'

/**
 * The links must pass `isResend` or the call channel. Without either, the form would open this
 * page a second time.
 */
export function DeletionCodeScreen() {
  const deletion = accountDeletion()
  const field = useRef<TextInput>(null)
  return (
    <Screen title="Valida tu número">
      <Text style={bodyTextStyle16(kitGreyText)}>
        <Text style={titleTextStyle16(kitNavyText)}>Para confirmar que quieres eliminar tu cuenta</Text>, ingresa el
        código de 6 dígitos que enviamos vía SMS a tu número de teléfono.
      </Text>
      {scaledDimension(1)}
      <OtpPinField ref={field} label="Código de 6 dígitos" numeric onComplete={deletion.submitDeletionCode} />
      {scaledDimension(1)}
      <TextLink
        text="Reenviar código "
        onPress={() => thenFocus(field, () => deletion.sendDeletionCode({isResend: true}))}
      />
      {scaledDimension(1)}
      <OtherWay
        question="¿No llegó el código ?"
        link="Recibir llamada "
        onPress={() => thenFocus(field, () => deletion.sendDeletionCode({channel: 'llamada'}))}
      />
    </Screen>
  )
}
