import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {kitBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {AgendaView, type AgendaContact} from '../contacts/Agenda'
import {AgendaScreen} from '../contacts/AgendaScreen'
import {ContactRow} from '../contacts/ContactRow'
import {returnToWalletHome} from '../WalletStore'
import {addNewRecipient} from './addNewRecipient'

export function TransferRecipientScreen() {
  const [view] = useState(() => new AgendaView())
  return (
    <AgendaScreen
      title="¿A quién quieres transferir?"
      view={view}
      onBack={returnToWalletHome}
      head={<AddNewContactRow />}
      drawContact={contact => <ContactRow contact={contact} onPress={() => choose(contact)} />}
    />
  )
}

function choose(contact: AgendaContact) {
  AmplitudService.logEvent('seleccionContacto')
  firebaseGenericTag('billetera_agenda_seleccionar')
  openRoute('/orvelpay/transferir/cuentas', {contact})
}

function AddNewContactRow() {
  const add = () => {
    AmplitudService.logEvent('agregarNuevoContactoTef')
    addNewRecipient()
  }
  return (
    <Tap onPress={add} reach={0} style={styles.row}>
      <View style={styles.plus}>
        <Picture name="dotted" width={44} height={44} />
        <View style={styles.sign}>
          <Picture name="icon_plus" width={20} height={20} color={kitBlue} />
        </View>
      </View>
      <Text style={mediumTextStyle(kitBlue)}>Agregar nuevo contacto</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 16, marginBottom: 24},
  plus: {width: 44, height: 44},
  sign: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center'},
})
