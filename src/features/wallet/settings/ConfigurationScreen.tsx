/*
 * Draws the settings page: a tile for the user's profile and, while the wallet's state is `open`,
 * tiles for the PIN, the biometric unlock and the cards. Name, phone and wallet state come from
 * the shared user data. The card tiles go through `inWallet`, which logs the tap and has the
 * wallet opened for the action. The biometric tile leaves the confirmation and the saving to
 * `changeBiometrics`, and the others open a route.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {formatPhone} from '@/values/phones'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Switch} from '@/design/controls/Switch'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {userDataState} from '@/session/appState'
import {isBiometricUnlockOn} from '@/session/keys/biometricPreference'
import {openDigitalCard, openPhysicalCard, openPhysicalCardPinChange} from '../cards/openCards'
import {openInWallet} from '../openWallet'
import {logButton} from '../walletEvents'
import {changeBiometrics} from './changeBiometrics'

export const ConfigurationScreen = observer(function ConfigurationScreen() {
  const {nombre, apellido, telefono, estadoBilletera} = userDataState.current.usuario
  // Read synchronously while rendering, so the preference has to be loaded before the page opens.
  // `openWalletConfiguration` waits for it.
  const biometrics = isBiometricUnlockOn()
  // The wanted value is the opposite of the one on display: with the switch on, a tap asks for
  // `false`. The row and its switch share this handler, so both go through the same guard. The
  // switch shows the stored preference and not the tap, so it stays as it was when the user
  // cancels.
  const toggleBiometrics = useBusyGuard(() => changeBiometrics(!biometrics))
  return (
    <Screen title="Configuración" contentStyle={styles.content}>
      <Tile
        icon="icon_profile.svg"
        title={`${nombre} ${apellido}`}
        subtitle={telefono ? formatPhone(telefono) : ''}
        onPress={() => openRoute('/profile')}
      />
      {estadoBilletera === 'open' && (
        <>
          <Heading size={14} style={styles.heading}>
            Configuración cuenta
          </Heading>
          <Tile
            icon="pay_security_icon.svg"
            title="Cambiar PIN de seguridad Orvel Pay"
            subtitle="Te permite ingresar y autorizar"
            onPress={() => openRoute('/orvelpay/cambiar-pin')}
          />
          <Tile
            icon="fingerprint_icon.svg"
            title="Seguridad biométrica Orvel Pay"
            subtitle="Reconocimiento facial y huella digital"
            onPress={toggleBiometrics}
            end={<Switch label="Seguridad biométrica Orvel Pay" isOn={biometrics} onChange={toggleBiometrics} />}
          />
          <Heading size={14} style={styles.heading}>
            Configuración tarjetas Orvel Pay
          </Heading>
          <Tile
            icon="icon_lock.svg"
            title="Bloqueo de tarjeta digital"
            subtitle="Bloquea y desbloquea tu tarjeta digital"
            onPress={inWallet('bloqueoTarjetaDigital', openDigitalCard)}
          />
          <Tile
            icon="icon_lock.svg"
            title="Bloqueo de tarjeta física"
            subtitle="Bloquea y desbloquea tu tarjeta física"
            onPress={inWallet('bloqueoTarjetaFisica', openPhysicalCard)}
          />
          <Tile
            icon="payment_icon.svg"
            title="Cambio de clave tarjeta física"
            subtitle="Restablece tu clave de pagos presenciales"
            onPress={inWallet('claveTarjetaFisica', openPhysicalCardPinChange)}
          />
        </>
      )}
    </Screen>
  )
})

/** Opens the wallet first, because only its data has the state of the cards. */
const inWallet = (event: string, action: () => unknown) => () => {
  // For `bloqueoTarjetaFisica` the logged name is `oPay_boton_bloqueoTarjetaFisicaOrvelPay`. The
  // tap is logged before the wallet is opened, so it counts even if the action is never reached.
  logButton(`oPay_boton_${event}OrvelPay`, 'opay')
  return openInWallet(action)
}

/**
 * `end` is a control at the right edge that takes the place of the arrow, such as a switch.
 */
type TileProps = {icon: string; title: string; subtitle: string; onPress: () => unknown; end?: ReactNode}

function Tile({icon, title, subtitle, onPress, end}: TileProps) {
  // `end` stands beside the `Tap` and not inside it, so the control handles its own touches. It
  // does the same as the row and has its own label, and the row is then marked `forFingersOnly`.
  return (
    <View style={styles.tile}>
      <Tap onPress={onPress} forFingersOnly={!!end} reach={0} style={styles.main}>
        <Picture name={icon} width={24} height={24} color={kitBlue} />
        <View style={styles.texts}>
          <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
          <Text style={captionTextStyle12(kitGreyText)}>{subtitle}</Text>
        </View>
        {!end && <Picture name="lib/assets/arrow_right.png" width={20} height={20} color={kitBlue} />}
      </Tap>
      {end}
    </View>
  )
}

/**
 * `flex: 1` on `main` and `texts` gives the text the width that the icon and the arrow or switch
 * leave, so a long name wraps instead of pushing them out. The left padding belongs to `main` and
 * not to `tile`, which keeps the left edge of the tile tappable.
 */
const styles = StyleSheet.create({
  content: {rowGap: 10},
  heading: {marginTop: 14},
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 14,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  main: {flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 14, minHeight: 68, paddingLeft: 16},
  texts: {flex: 1, rowGap: 2, paddingVertical: 10},
})
