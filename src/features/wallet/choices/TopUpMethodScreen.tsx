/*
 * Asks whether to top up by bank transfer or by card, and gives other flows a way back to that
 * question. The page takes the card limits from the wallet store once its data is there, and
 * redraws when the store changes. Its two tiles lead to the account's data and to the card route.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {Tile} from '@/design/Tile'
import {firebaseGenericTag} from '@/platform/analytics'
import {pesos} from '@/values/thousands'
import {openAccountData} from '../accountData/openAccountData'
import {wallet} from '../WalletStore'

/** Limits that are shown until the wallet's data is loaded. */
const usualLimit = {minimo: 300, maximo: 300_000}

/** Returns to the choice of top-up methods after a top-up. */
export function returnToTopUpMethods(): void {
  // An open copy of the page is reused, so repeated top-ups don't pile up copies of it. Otherwise
  // it takes the place of the current page.
  if (isOpen('/orvelpay/abono/como')) returnToRoute('/orvelpay/abono/como')
  else replaceRoute('/orvelpay/abono/como')
}

export const TopUpMethodScreen = observer(function TopUpMethodScreen() {
  // Until `home` is set, the note says 300 to 300000 pesos; after that, the store's limits for
  // `recargas` replace both figures. They only fill in the note: the tiles don't check an amount.
  const {minimo, maximo} = wallet().home ? wallet().limits.recargas : usualLimit
  return (
    <Screen title="¿Cómo deseas abonar?" background={kitSurfaceBlue}>
      <View style={styles.card}>
        <Heading size={16}>Abona dinero al instante con las siguientes opciones</Heading>
        <Text style={mediumTextStyle(kitNavyText)}>Te recomendamos:</Text>
        <Tile
          picture="lib/assets/wallet_bank_transfer_type.png"
          title="Transferencia bancaria"
          text="Desde cualquier banco"
          onPress={() => openAccountData('Abonar con Transferencia')}
        />
        <Text style={mediumTextStyle(kitNavyText)}>Otras opciones:</Text>
        <Tile
          picture="lib/assets/wallet_card_type.png"
          title="Tarjeta asociada en app Orvel"
          text="Débito o prepago"
          onPress={topUpWithCard}
        />
        <Text style={captionTextStyle12(kitGreyText)}>
          {`Recuerda que con tarjetas solo puedes abonar desde ${pesos(minimo)} a ${pesos(maximo)} `}
        </Text>
      </View>
    </Screen>
  )
})

function topUpWithCard() {
  firebaseGenericTag('billetera_cargar_tarjeta_existente')
  openRoute('/orvelpay/abono/tarjeta')
}

const styles = StyleSheet.create({
  card: {rowGap: 16, marginTop: 16, padding: 20, borderRadius: 24, backgroundColor: kitWhite},
})
