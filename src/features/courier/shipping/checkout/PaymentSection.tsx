/*
 * Lists the ways to pay for a shipment and passes each choice to the checkout, which may then
 * request a new price. The tiles combine two sources: the user's payment methods from the session,
 * and the chosen method and last card from the checkout. As an observer the section follows both,
 * so a choice made elsewhere shows here too.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {InlineLink} from '@/design/controls/InlineLink'
import {Notice} from '@/design/notices/Notice'
import {Retry} from '@/design/notices/Retry'
import {Tile} from '@/design/Tile'
import {userDataState} from '@/session/appState'
import {canPay, walletMethod, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {
  AddPaymentMethodTile,
  CheckoutHeading,
  enrolCard,
  PaymentMethodTile,
  refusalOf,
  WalletMethodTile,
} from '@/features/payments'
import {changePaymentMethod, choosePaymentMethod} from './changePaymentMethod'
import {type ShipmentCheckout} from './ShipmentCheckout'

/** The payment methods of a shipment: the wallet, the chosen card, or payment by the receiver. */
export const PaymentSection = observer(function PaymentSection({checkout}: {checkout: ShipmentCheckout}) {
  // `card` is kept apart from `method`, so the card's tile stays when the wallet is chosen. A card
  // that isn't accepted for parcels leaves the list with the next other choice, so its warning
  // appears only while it is chosen. The checkout binds its methods, so `choosePaymentByReceiver`
  // works without its object.
  const {method, card, isPaidByReceiver, allowsPaymentByReceiver, choosePaymentByReceiver} = checkout
  // An empty list has two meanings. When `hasNoPaymentMethod()` is false, the section offers to
  // load the methods again through `prepare`; when it is true, it offers to add a card. In both
  // cases the "Cambiar" link has no action, as there is nothing to change to.
  const methods = userDataState.current.formasDePago
  const wallet = walletMethod(methods)
  // Compares codes rather than objects, since a reloaded list may hold new objects for the same
  // methods. With payment by the receiver `method` is `undefined`, so neither the wallet nor the
  // card is marked.
  const isChosen = (candidate: PaymentMethod) => candidate.code === method?.code
  const change = () => changePaymentMethod(checkout)
  const add = async () => {
    const added = await enrolCard()
    // Without a new card the earlier choice stays as it was.
    if (added) await choosePaymentMethod(checkout, added)
  }
  return (
    <View>
      <CheckoutHeading title="Método de pago" link="Cambiar" onLink={methods.length ? change : undefined} />
      <ChoiceGroup label="Método de pago" style={styles.list}>
        {!methods.length && !hasNoPaymentMethod() && (
          <Retry title="No pudimos cargar tus métodos de pago" onPress={checkout.prepare} />
        )}
        {hasNoPaymentMethod() && (
          <>
            <AddPaymentMethodTile label="Agregar Tarjeta" onPress={add} />
            <Notice kind="warning">
              {'Para pagar tu envío, debes agregar un método de pago. '}
              <InlineLink text="Agrega una tarjeta" onPress={add} />
              {' o activa tu cuenta Orvel Pay.'}
            </Notice>
          </>
        )}
        {!!wallet && (
          <WalletMethodTile
            method={wallet}
            payee="courier"
            isChosen={isChosen(wallet)}
            onPress={() => choosePaymentMethod(checkout, wallet)}
            pesos={checkout.quote.total}
          />
        )}
        {!!card && (
          <PaymentMethodTile
            method={card}
            isChosen={isChosen(card)}
            refusal={refusalOf(card, 'courier')}
            onPress={() => choosePaymentMethod(checkout, card)}
          />
        )}
        {!!card && isChosen(card) && !canPay('courier', card) && (
          <Notice kind="warning">
            {'No es posible continuar con el método de pago seleccionado. '}
            <InlineLink
              text={methods.length < 2 ? 'Agrega un nuevo método de pago' : 'Cambia el método de pago'}
              onPress={change}
            />
          </Notice>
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
      </ChoiceGroup>
    </View>
  )
})

const styles = StyleSheet.create({
  list: {rowGap: 8},
})
