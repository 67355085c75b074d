import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitNavyText} from '../../../../design/palette'
import {Picture} from '../../../../design/Picture'
import {Tile} from '../../../../design/Tile'
import {captionTextStyle12} from '../../../../design/text'
import {userDataState} from '../../../../session/appState'
import {appRemoteSettings} from '../../../../session/remoteSettings'
import {walletMethod, type PaymentMethod} from '../../../../session/payments/paymentMethods'
import {AddPaymentMethodTile, CheckoutHeading, enrolCard, PaymentMethodTile} from '../../../payments'
import {WalletPaymentPanel} from '../../../wallet'
import {changePaymentMethod, choosePaymentMethod} from './changePaymentMethod'
import {canPayShipment, type ShipmentCheckout} from './ShipmentCheckout'

/** With what a shipment is paid: the wallet, the chosen card, or by whoever gets it. */
export const PaymentSection = observer(function PaymentSection({checkout}: {checkout: ShipmentCheckout}) {
  const {method, card, isPaidByReceiver, allowsPaymentByReceiver, choosePaymentByReceiver} = checkout
  const methods = userDataState.current.formasDePago
  const wallet = walletMethod(methods)
  const isChosen = (candidate: PaymentMethod) => candidate.code === method?.code
  const change = () => changePaymentMethod(checkout)
  const add = async () => {
    const added = await enrolCard()
    if (added) await choosePaymentMethod(checkout, added)
  }
  return (
    <View>
      <CheckoutHeading title="Método de pago" link="Cambiar" onLink={methods.length ? change : undefined} />
      <View role="radiogroup" aria-label="Método de pago" style={styles.list}>
        {!methods.length && (
          <>
            <AddPaymentMethodTile label="Agregar Tarjeta" onPress={add} />
            <Warning>
              {'Para pagar tu envío, debes agregar un método de pago. '}
              <Link text="Agrega una tarjeta" onPress={add} />
              {' o activa tu cuenta Orvel Pay.'}
            </Warning>
          </>
        )}
        {!!wallet && (
          <WalletTile
            method={wallet}
            isChosen={isChosen(wallet)}
            onPress={() => choosePaymentMethod(checkout, wallet)}
            pesos={checkout.quote.total}
          />
        )}
        {!!card && (
          <PaymentMethodTile
            method={card}
            isChosen={isChosen(card)}
            refusal={canPayShipment(card) ? undefined : 'No disponible'}
            onPress={() => choosePaymentMethod(checkout, card)}
          />
        )}
        {!!card && isChosen(card) && !canPayShipment(card) && (
          <Warning>
            {'No es posible continuar con el método de pago seleccionado. '}
            <Link
              text={methods.length < 2 ? 'Agrega un nuevo método de pago' : 'Cambia el método de pago'}
              onPress={change}
            />
          </Warning>
        )}
        {allowsPaymentByReceiver && (
          <Tile
            picture="cash_on_delivery_info.svg"
            title="Envío por pagar"
            text="El destinatario pagará el envío"
            isChosen={isPaidByReceiver}
            onPress={choosePaymentByReceiver}
          />
        )}
      </View>
    </View>
  )
})

type WalletTileProps = {method: PaymentMethod; isChosen: boolean; onPress: () => unknown; pesos: number}

/** With its balance, where that may be shown. */
function WalletTile({pesos, ...tile}: WalletTileProps) {
  const plain = <PaymentMethodTile {...tile} />
  if (!appRemoteSettings.walletBalancePanel) return plain
  return <WalletPaymentPanel isChosen={tile.isChosen} onPick={tile.onPress} pesos={pesos} until={plain} />
}

const Warning = ({children}: {children: ReactNode}) => (
  <View role="alert" style={styles.warning}>
    <Picture name="icon_triangle_warning.svg" size={20} />
    <Text style={[captionTextStyle12(kitNavyText), styles.text]}>{children}</Text>
  </View>
)

const Link = ({text, onPress}: {text: string; onPress: () => unknown}) => (
  <Text role="link" onPress={() => void onPress()} style={styles.link}>
    {text}
  </Text>
)

const styles = StyleSheet.create({
  list: {rowGap: 8},
  warning: {flexDirection: 'row', columnGap: 8, padding: 12, borderRadius: 12, backgroundColor: '#FFF4D6'},
  text: {flex: 1},
  link: {color: kitBlue, textDecorationLine: 'underline'},
})
