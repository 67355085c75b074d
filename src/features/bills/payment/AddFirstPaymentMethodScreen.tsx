/*
 * Offers the first payment method to a user who is already in a checkout: the wallet, and cards
 * too if the remote settings accept them. Both tiles work on the store of the current flow, so the
 * accounts selected before are not lost on the way.
 */
import {StyleSheet, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {kitDoneGreen} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {Tile} from '@/design/Tile'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {useFlow} from '@/session/useFlow'
import {tagBillsButton} from '../billEvents'
import {addFirstCard} from './addMethod'
import {checkout} from './CheckoutStore'
import {openWalletForCheckout} from './startCheckout'

/** Replaces the checkout of a user without payment methods. */
export function AddFirstPaymentMethodScreen() {
  const {cardProcessorAsMethod: takesCards, serviceFee} = servicesPayRemoteSettings
  // The wallet tile reads store.accounts at the moment of the tap, so accounts that were paid in
  // the meantime are left out.
  const store = useFlow(checkout)
  // Returns a handler and opens nothing yet. On a tap the handler starts the flow without waiting
  // for it and then tags the kind of method.
  const start = (open: () => unknown, kind: string) => () => {
    void open()
    tagBillsButton('pagCueTx', `pagCue_agregar_tipo_MP_${kind}`)
  }
  // Without cards only the wallet tile remains, and its badge about the fee goes as well, even if
  // serviceFee is set.
  return (
    <PicturePage
      picture="card-landscape.svg"
      title="Agrega tu método de pago favorito"
      text="Para pagar tus cuentas, debes agregar un método de pago."
      hasCross
    >
      <View style={styles.ways}>
        <Tile
          picture="orvel-pay.svg"
          title="Orvel Pay"
          badge={takesCards && serviceFee && <Badge text="Tarifa de servicio $0" color={kitDoneGreen} />}
          text="Obtén beneficios exclusivos"
          onPress={start(() => openWalletForCheckout(store.accounts), 'OrvelPay')}
        />
        {takesCards && (
          <Tile
            picture="credit-card-grey-icon.svg"
            title="Tarjeta débito, crédito y prepago"
            onPress={start(() => addFirstCard(store), 'Oneclick')}
          />
        )}
      </View>
    </PicturePage>
  )
}

const styles = StyleSheet.create({ways: {alignSelf: 'stretch', marginTop: 32, rowGap: 8}})
