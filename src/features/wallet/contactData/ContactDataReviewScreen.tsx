import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {pageInFront} from '@/design/pageHandle'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {useArrivalPause} from '@/design/useArrivalPause'
import {useBusyGuard} from '@/design/useBusyGuard'
import {userDataState} from '@/session/appState'
import {wallet} from '../WalletStore'
import {sendContactData} from './sendContactData'

/** Asks the user from time to time whether their contact data are still correct. */
export const ContactDataReviewScreen = observer(function ContactDataReviewScreen() {
  const data = wallet().home?.usuario.actualizacionDatosNormativo
  const arrivalPause = useArrivalPause()
  const confirm = useBusyGuard(async () => {
    if (!data?.direccion || !data.profesion) return
    const {requiereActualizar: _, direccion, profesion, ...others} = data
    const page = pageInFront()
    if (await sendContactData({direccion, profesion, ...others})) page.replace('/orvelpay/datos/listo')
  })
  return (
    <Screen
      hasCross
      bottom={
        <View {...arrivalPause} style={styles.buttons}>
          <OrvelButton
            label="Editar Datos"
            wide
            style={OrvelButtonStyle.outlined}
            onPressed={data && (() => openRoute('/orvelpay/datos/editar'))}
          />
          <OrvelButton label="Confirmar" wide onPressed={data?.direccion && data.profesion ? confirm : null} />
        </View>
      }
    >
      <Heading size={24}>Ayúdanos a actualizar tus datos de contacto</Heading>
      <View style={styles.rows}>
        <Row label="Correo" value={userDataState.current.usuario.mail} />
        <Row label="Dirección" value={data?.direccion} />
        <Row label="Ocupación" value={data?.profesion} />
      </View>
    </Screen>
  )
})

function Row({label, value}: {label: string; value?: string}) {
  return (
    <View style={styles.row}>
      <Text style={bodyTextStyle14(kitGreyText)}>{label}</Text>
      <Text numberOfLines={4} style={subtitleTextStyle({color: kitNavyText})}>
        {value || '—'}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  rows: {marginTop: 24},
  row: {rowGap: 4, paddingVertical: 14, borderBottomWidth: 1, borderColor: kitCardBorder},
  buttons: {rowGap: 12},
})
