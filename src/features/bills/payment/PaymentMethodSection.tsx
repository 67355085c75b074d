/*
 * Lets the user choose how to pay the bills, and writes the choice into the checkout store. The
 * wallet has its own tile, and cards pass through isShown, which keeps the list short; "Cambiar"
 * opens the full choice through pickMethod. Tiles and sheet both end in the store's selectMethod,
 * after which the observers redraw with the new selection. Remote settings decide whether cards
 * and the fee note appear at all.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {InlineLink} from '@/design/controls/InlineLink'
import {Notice} from '@/design/notices/Notice'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {captionTextStyle12} from '@/design/text'
import {userDataState} from '@/session/appState'
import {isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {CheckoutHeading, PaymentMethodTile, pickPaymentMethod, WalletMethodTile} from '@/features/payments'
import {tagBillsButton} from '../billEvents'
import type {ServiceFee} from '../billRecords'
import {addCard} from './addMethod'
import type {CheckoutStore} from './CheckoutStore'
import {WalletOfferTile} from './WalletOffer'

/** For example "1.5%". */
export const formatFeePercent = ({comision_base}: ServiceFee) => `${((comision_base / 1000) * 100).toFixed(1)}%`

/** The payment methods of the checkout: the wallet, the chosen card and the favourite one. */
export const PaymentMethodSection = observer(function PaymentMethodSection({store}: {store: CheckoutStore}) {
  // selectMethod is taken off the store and called on its own, here and in pickMethod, so it has
  // to keep working without the store as its "this".
  const {methods, wallet, selectedMethod, isWallet, fee, subtotal, selectMethod} = store
  // These two settings also govern the wallet offer: with a wallet in the store it appears only if
  // cards are taken and the service fee is on, while without a wallet it appears regardless.
  const {cardProcessorAsMethod: takesCards, serviceFee} = servicesPayRemoteSettings
  // The wallet tile needs both a wallet in the store and this state. A wallet method alone is not
  // enough.
  const isWalletOpen = userDataState.current.usuario.estadoBilletera === 'open'
  // The picker is not awaited, so the tag records the tap itself and not whether another method
  // was chosen.
  const change = () => {
    void pickMethod(store)
    tagBillsButton('pagCueTx', 'pagCue_cambiar_MP_CO')
  }
  return (
    <View>
      <CheckoutHeading title="Métodos de pago" link={takesCards ? 'Cambiar' : undefined} onLink={change} />
      <View style={styles.section}>
        {(!wallet || (takesCards && serviceFee)) && <WalletOfferTile store={store} />}
        <ChoiceGroup label="Métodos de pago" style={styles.methods}>
          {wallet && isWalletOpen && (
            <WalletMethodTile
              method={wallet}
              payee="bills"
              isChosen={isWallet}
              onPress={() => selectMethod(wallet)}
              pesos={subtotal}
              origin="Pago de Cuentas"
            />
          )}
          {takesCards &&
            methods
              .filter(method => isShown(method, selectedMethod))
              .map(method => <CardTile key={method.code} method={method} store={store} />)}
        </ChoiceGroup>
        {takesCards && serviceFee && fee && (
          <View style={styles.note}>
            <Picture name="info-circle.svg" width={16} height={16} />
            <Text
              style={[captionTextStyle12(kitGreyText), styles.grows]}
            >{`Al pagar tus cuentas, se aplicará una tarifa de servicio del ${formatFeePercent(fee)} por transacción`}</Text>
          </View>
        )}
      </View>
    </View>
  )
})

/**
 * Compares codes and not objects, so a method still matches after its list has been loaded anew.
 * With nothing selected the answer is false.
 */
const isSame = (one: PaymentMethod, other?: PaymentMethod) => one.code === other?.code

/** Returns whether the checkout shows a card. The sheet behind "Cambiar" shows all of them. */
function isShown(method: PaymentMethod, selected?: PaymentMethod): boolean {
  // The order of these checks matters. The wallet goes first because it has its own tile, and the
  // selected card comes before the rules on favourites, so that it can't be hidden by them.
  if (method.kind === 'wallet') return false
  if (isSame(method, selected)) return true
  const isStarred = isFavouritePaymentMethod(method)
  // Take one-click cards A, B and C, with B the favourite. With the wallet selected, B alone is
  // shown. With A selected, A alone is shown, since the next line drops the favourite. With
  // nothing selected, B is shown again.
  if (selected?.kind === 'wallet') return isStarred
  if (selected?.kind === 'oneclick' && isStarred) return false
  // Reached when the selection is neither the wallet nor a one-click card, or when this method is
  // not the favourite. Methods of other kinds pass here even without being the favourite, unless
  // the wallet is selected.
  return isStarred || method.kind !== 'oneclick'
}

async function pickMethod({selectedMethod, subtotal, selectMethod}: CheckoutStore) {
  const picked = await pickPaymentMethod({
    chosen: selectedMethod,
    pesos: subtotal,
    addMethod: addCard,
    addLabel: 'Agregar tarjeta',
  })
  // When the picker returns no method, the earlier selection stays in place.
  if (picked) selectMethod(picked)
}

/**
 * Draws a card and, if it can't pay bills, a warning with a link to the same picker that "Cambiar"
 * opens.
 */
const CardTile = observer(function CardTile({method, store}: {method: PaymentMethod; store: CheckoutStore}) {
  const isChosen = isSame(method, store.selectedMethod)
  // Only the chosen card is marked as refused. Another card that can't pay bills looks normal
  // until it is selected, and the warning then appears below it.
  const isRefused = isChosen && !canPay('bills', method)
  return (
    <>
      <PaymentMethodTile
        method={method}
        isChosen={isChosen}
        refusal={isRefused ? 'Problemas' : undefined}
        onPress={() => store.selectMethod(method)}
      />
      {isRefused && (
        <Notice kind="warning">
          No es posible pagar con el método de pago seleccionado.{' '}
          <InlineLink text="Cambia el método de pago" onPress={() => pickMethod(store)} />
        </Notice>
      )}
    </>
  )
})

const styles = StyleSheet.create({
  section: {rowGap: 12},
  methods: {rowGap: 8},
  grows: {flex: 1},
  note: {flexDirection: 'row', columnGap: 8},
})
