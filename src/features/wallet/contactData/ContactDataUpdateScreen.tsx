import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {pageInFront} from '@/design/pageHandle'
import {kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {boldTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {requestPinFromUser} from '@/features/pin'
import {wallet} from '../WalletStore'
import {ContactDataForm} from './ContactDataForm'
import {AddressFields, OccupationFields} from './fields'
import {sendContactData} from './sendContactData'

const nothingKnown = {direccion: '', numeroDireccion: '', profesion: '', profesionOtroFlag: false, numeroDpto: ''}

export const ContactDataUpdateScreen = observer(function ContactDataUpdateScreen() {
  const [form] = useState(() => new ContactDataForm(wallet().home?.usuario.actualizacionDatosNormativo ?? nothingKnown))
  const save = useBusyGuard(async () => {
    Keyboard.dismiss()
    const page = pageInFront()
    if ((await requestPinFromUser()).pinStatus !== 'valid') return
    if (await sendContactData(form.data)) page.replace('/orvelpay/datos/listo')
  })
  return (
    <Screen
      title="Actualización de datos"
      bottom={<OrvelButton label="Confirmar" wide onPressed={form.canConfirm ? save : null} />}
      contentStyle={styles.content}
    >
      <Heading size={20}>Revisa y actualiza tus datos de contacto</Heading>
      <Label text="Dirección" />
      <AddressFields form={form} />
      <Label text="Ocupación" />
      <OccupationFields form={form} />
      <OrvelInfoBanner
        iconName="info_circle.svg"
        text="Recuerda que puedes actualizar tu correo electrónico directamente desde tu perfil en la App Orvel"
      />
    </Screen>
  )
})

const Label = ({text}: {text: string}) => <Text style={boldTextStyle(kitNavyText)}>{text}</Text>

const styles = StyleSheet.create({
  content: {rowGap: 16},
})
