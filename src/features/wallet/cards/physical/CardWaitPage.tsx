import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {titleTextStyle24} from '@/design/text'
import {returnToWalletHome} from '../../WalletStore'
import {logCardButton} from '../cardEvents'
import {Protection} from '../parts'

/** The issuer is at work. Without a way home the person has to wait, which is never long then. */
export function CardWaitPage({home}: {home?: 'open' | 'closed'}) {
  const leave = () => {
    logCardButton('oPayTarFisCla_boton_irAInicio_cambiandoClave')
    logCardButton('oPayTarFisAsi_boton_irAInicio_asignando')
    returnToWalletHome()
  }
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
      <Text role="heading" style={[titleTextStyle24(kitNavyText), styles.text]}>
        Compra en comercios confiables y conocidos.
      </Text>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center', rowGap: 32},
  text: {textAlign: 'center'},
  bottom: {rowGap: 16},
})
