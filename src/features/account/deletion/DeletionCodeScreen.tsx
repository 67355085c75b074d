import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {bodyTextStyle14, bodyTextStyle16, scaledDimension, titleTextStyle16} from '../../../design/text'
import {OtpPinField} from '../OtpPinField'
import {accountDeletion} from './AccountDeletionController'

export function DeletionCodeScreen() {
  const deletion = accountDeletion()
  return (
    <Screen title="Valida tu número">
      <Text style={bodyTextStyle16(kitGreyText)}>
        <Text style={titleTextStyle16(kitNavyText)}>Para confirmar que quieres eliminar tu cuenta</Text>, ingresa el
        código de 6 dígitos que enviamos vía SMS a tu número de teléfono.
      </Text>
      {scaledDimension(1)}
      <OtpPinField label="Código de 6 dígitos" numeric onComplete={deletion.submitDeletionCode} />
      {scaledDimension(1)}
      <TextButton label="Reenviar código " onPress={() => deletion.sendDeletionCode({isResend: true})} />
      <View style={styles.call}>
        <Text style={bodyTextStyle14(kitGreyText)}>¿No llegó el código ?</Text>
        <TextButton label="Recibir llamada " onPress={() => deletion.sendDeletionCode({channel: 'llamada'})} />
      </View>
    </Screen>
  )
}

function TextButton({label, onPress}: {label: string; onPress: () => unknown}) {
  return <OrvelButton label={label} size="normal" style={OrvelButtonStyle.text} onPressed={onPress} />
}

const styles = StyleSheet.create({
  call: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', flexWrap: 'wrap'},
})
