import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '../../../design/CheckBox'
import {ChoiceField} from '../../../design/ChoiceField'
import {replaceRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelInfoBanner} from '../../../design/OrvelInfoBanner'
import {kitErrorRed, kitGreyText, kitNavyText} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {buildTextStyle} from '../../../design/text'
import {TextField} from '../../../design/TextField'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {requestPinFromUser} from '../../pin'
import {chooseAddress, chooseOccupation} from '../search/searchPages'
import {wallet} from '../WalletStore'
import {ContactDataForm} from './ContactDataForm'
import {sendContactData} from './sendContactData'

const lettersAndDigits = /[a-zA-Z0-9ñÑÁ-ú ]/
const letters = /[a-zA-ZñÑÁ-ú\s]/
const nothingKnown = {direccion: '', numeroDireccion: '', profesion: '', profesionOtroFlag: false, numeroDpto: ''}

export const ContactDataUpdateScreen = observer(function ContactDataUpdateScreen() {
  const [form] = useState(() => new ContactDataForm(wallet().home?.usuario.actualizacionDatosNormativo ?? nothingKnown))
  const save = useBusyGuard(async () => {
    Keyboard.dismiss()
    const {pinStatus, pin} = await requestPinFromUser()
    if (pinStatus !== 'valid' || !(await sendContactData(form.data, pin))) return
    replaceRoute('/orvelpay/datos/listo')
  })
  return (
    <Screen
      title="Actualización de datos"
      bottom={<OrvelButton label="Confirmar" wide onPressed={form.canConfirm ? save : null} />}
      contentStyle={styles.content}
    >
      <Text role="heading" style={buildTextStyle({color: kitNavyText, size: 20, weight: 700})}>
        Revisa y actualiza tus datos de contacto
      </Text>
      <Label text="Dirección" />
      <ChoiceField
        label="Dirección particular"
        value={form.address}
        onPress={async () => {
          const address = await chooseAddress()
          if (address) form.chooseAddress(address)
        }}
      />
      <View style={styles.field}>
        <TextField
          label={form.hasNoNumber ? 'Sin número' : 'Número'}
          value={form.number}
          onChange={form.setNumber}
          keyboard="numeric"
          maxLength={10}
          allowed={lettersAndDigits}
          disabled={form.hasNoNumber || form.isNumberGiven}
        />
        <Text style={buildTextStyle({color: kitGreyText, size: 12})}>
          {'Campo obligatorio '}
          <Text style={buildTextStyle({color: kitErrorRed, size: 12})}>*</Text>
        </Text>
      </View>
      <View style={styles.check}>
        <CheckBox label="Domicilio sin número" checked={form.hasNoNumber} onToggle={form.toggleNoNumber} />
        <Text style={buildTextStyle({color: kitNavyText, size: 14})}>Domicilio sin número</Text>
      </View>
      <TextField
        label="Dpto / oficina / piso"
        value={form.flat}
        onChange={form.setFlat}
        maxLength={20}
        allowed={lettersAndDigits}
      />
      <Label text="Ocupación" />
      <ChoiceField
        label="Profesión, oficio o actividad"
        value={form.occupation}
        onPress={async () => {
          const occupation = await chooseOccupation()
          if (occupation) form.chooseOccupation(occupation)
        }}
      />
      {form.isOtherOccupation && (
        <TextField
          label="Otra ocupación"
          value={form.typedOccupation}
          onChange={form.typeOccupation}
          maxLength={50}
          allowed={letters}
        />
      )}
      <OrvelInfoBanner
        iconName="info_circle.svg"
        text="Recuerda que puedes actualizar tu correo electrónico directamente desde tu perfil en la App Orvel"
      />
    </Screen>
  )
})

const Label = ({text}: {text: string}) => (
  <Text style={buildTextStyle({color: kitNavyText, size: 14, weight: 700})}>{text}</Text>
)

const styles = StyleSheet.create({
  content: {rowGap: 16},
  field: {rowGap: 6},
  check: {flexDirection: 'row', alignItems: 'center', columnGap: 10},
})
