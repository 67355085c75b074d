/*
 * Offers two ways to charge: with a QR code, if the remote setting allows it, or by choosing
 * contacts. Each tile has a handler that logs the choice first and then starts the next step.
 * Going back runs `backToPayAndCharge`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {openRoute} from '@/design/navigation'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {recommended} from '../choices/limits'
import {openWithContacts} from '../contacts/openContacts'
import {backToPayAndCharge, checkQrChargeOnboarding} from './openCharges'

export const ChargeChoiceScreen = observer(function ChargeChoiceScreen() {
  // With `dynamicChargeQr` off, the contacts tile remains, so the page is not left without a
  // choice.
  return (
    <Screen onBack={backToPayAndCharge}>
      <Heading size={24}>Cobrar</Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        Realiza cobros entre personas con una cuenta Orvel Pay.
      </Text>
      <View style={styles.options}>
        {orvelPayRemoteSettings.dynamicChargeQr && (
          <Tile
            picture="qr_code_icon.svg"
            title="QR de cobro"
            badge={<Badge {...recommended} />}
            text="Crea un QR con el monto a cobrar"
            onPress={chargeByCode}
          />
        )}
        <Tile
          picture="contacts_agenda_icon.svg"
          title="Cobrar a tus contactos"
          text="Selecciona de tu agenda teléfonica"
          onPress={chargeContacts}
        />
      </View>
    </Screen>
  )
})

/**
 * The event is logged before the onboarding check, so it counts the tap whatever that check leads
 * to.
 */
function chargeByCode() {
  AmplitudService.logEvent('seleccionSubHomeCobrar', {nombre_cta: 'QR de cobro'})
  return checkQrChargeOnboarding()
}

/**
 * The route is opened inside a callback, which leaves it to `openWithContacts` when the contacts
 * page appears. Both events are sent before that and count the tap itself.
 */
function chargeContacts() {
  AmplitudService.logEvent('seleccionSubHomeCobrar', {nombre_cta: 'Cobrar A Contactos'})
  firebaseGenericTag('billetera_pagarycobrar_cobrar')
  return openWithContacts(() => openRoute('/orvelpay/cobrar/contactos'))
}

const styles = StyleSheet.create({text: {marginTop: 8, marginBottom: 28}, options: {rowGap: 12}})
