/*
 * Fills the time while a card is being linked or its PIN saved, with a loader and a text on data
 * protection. It tracks no progress: the caller swaps the page when its own step changes, and
 * decides through `home` whether the user may leave.
 */
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {Screen} from '@/design/Screen'
import {returnToWalletHome} from '../../WalletStore'
import {logCardButton} from '../cardEvents'
import {Protection} from '../parts'

/**
 * Shown while the issuer works on a card. `home` is the state of the button to the wallet's home, which short waits
 * don't have.
 */
export function CardWaitPage({home}: {home?: 'open' | 'closed'}) {
  const leave = () => {
    logCardButton('oPayTarFisCla_boton_irAInicio_cambiandoClave')
    logCardButton('oPayTarFisAsi_boton_irAInicio_asignando')
    returnToWalletHome()
  }
  // The button and the way back open together. With "closed" the button is visible but disabled,
  // without `home` it is absent, and in both cases going back does nothing.
  const isOpen = home === 'open'
  return (
    <Screen
      hasBack={false}
      onBack={isOpen ? leave : () => {}}
      contentStyle={styles.content}
      bottom={
        <View style={styles.bottom}>
          {home && <OrvelButton label="Ir a inicio" wide onPressed={isOpen ? leave : null} />}
          <Protection />
        </View>
      }
    >
      <OrvelLoader size={70} />
      <Heading size={24} style={styles.text}>
        Compra en comercios confiables y conocidos.
      </Heading>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center', rowGap: 32},
  text: {textAlign: 'center'},
  bottom: {rowGap: 16},
})
