/*
 * Renders the checkout of a store: the order, the payment methods, the coupons and the totals,
 * with the pay button in the bottom panel. Everything shown is read from the `StoreCheckout`
 * passed in and from `useStore`, and user input goes back through `checkout.choose`,
 * `checkout.changeCoupon`, `checkout.pay` and `cart.setPreparation`, so the components here hold
 * no state of their own. The pickup note and the choice of preparation appear only while
 * `cart.needsPreparation` is true. The lines under a product come from `choicesOf`, which also
 * builds the order that is sent.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Loaded} from '@/design/loading/Loaded'
import {kitBannerBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ProductSummaryCard, ProductSummaryLine} from '@/design/purchases/ProductSummaryCard'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle, captionTextStyle12, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {canPay} from '@/session/paymentMethods/paymentMethods'
import {latestFavouriteFirst} from '@/session/paymentMethods/paymentSelection'
import {pesos} from '@/values/thousands'
import {CheckoutHeading, CheckoutMethods, CheckoutSummary, CouponSection, enrolCard} from '@/features/payments'
import type {Preparation, StoreCart} from '../cart/StoreCart'
import type {StoreLocation, StoreProduct} from '../catalogue/products'
import {StoreButton} from '../controls/StoreButton'
import {describeList} from '../orders/storeOrder'
import {logComponent} from '../storeEvents'
import {useStore} from '../useStore'
import {explainedBlocks, namelessLimits} from '../saleTotal/couponBlocks'
import {choicesOf} from './orderBody'
import type {StoreCheckout} from './StoreCheckout'

/**
 * Takes the checkout as a prop and so needs no check that there is one: `StorePaymentScreen`
 * renders this component only in the step `checkout`.
 */
export const StoreCheckoutScreen = observer(function StoreCheckoutScreen({checkout}: {checkout: StoreCheckout}) {
  // `campaigns` serves the coupon section alone: as long as it has no value, a `Loaded` stands in
  // as `missing`, and it draws nothing itself once the campaigns are there.
  const {store, campaigns} = useStore()
  const {cart, sale, discounts} = checkout
  // `due` can be undefined. The button then reads just "Pagar" and gets no `onPress`, so a payment
  // can't start before its amount is known.
  const {method, price, due} = sale
  /** Adds a payment method. It is chosen only when the present choice can't pay in stores. */
  const addMethod = async () => {
    // Logged before the enrolment starts, so the event counts attempts, including those that add
    // nothing.
    AmplitudService.logEvent('agregarTarjetaInicioTiendaSG', {origen: 'MODAL'})
    const added = await enrolCard()
    // Reads `sale.method` again instead of using `method` from the render, because the choice may
    // have changed while the enrolment was awaited. Returning undefined keeps the present choice.
    return canPay('store', sale.method) ? undefined : added
  }
  // Order lines and their choices are keyed by position, since the same product or the same text
  // can occur twice. In the summary, the row "Descuento cupón" with 0 pesos is a placeholder for
  // when `sale.applied` is empty. A discount row with an amount gets the kind `discount`; one
  // without an amount gets only a minus sign.
  return (
    <Screen
      title="Detalle de compra"
      background={kitBannerBlue}
      contentStyle={styles.page}
      bottomStyle={styles.panel}
      bottom={
        <StoreButton
          label={due === undefined ? 'Pagar' : `Pagar ${pesos(due)}`}
          onPress={canPay('store', method) && due !== undefined ? checkout.pay : undefined}
        />
      }
    >
      {cart.needsPreparation && <PickupNote store={store} />}
      <View>
        <CheckoutHeading title="Tu pedido" />
        <ProductSummaryCard
          icon="empty_cart.svg"
          count={cart.units}
          onToggle={() => logComponent('boton_clic', 'tieEcoTx', 'boton_detallePedido', {boton_cta: 'detallePedido'})}
        >
          {cart.lines.map(({product, quantity, total}, index) => (
            <ProductSummaryLine key={index} name={product.nombre} quantity={quantity} amount={total}>
              {describeChoices(product).map((choice, at) => (
                <Text key={at} style={captionTextStyle12(kitGreyText)}>
                  {choice}
                </Text>
              ))}
            </ProductSummaryLine>
          ))}
        </ProductSummaryCard>
      </View>
      {cart.needsPreparation && <PreparationChoice cart={cart} />}
      <CheckoutMethods
        payee="store"
        methods={latestFavouriteFirst}
        chosen={method}
        onChoose={checkout.choose}
        onLook={logChangeMethod}
        addMethod={addMethod}
        pesos={due}
        repeats
      />
      <CouponSection
        coupons={checkout.coupons}
        state={sale.coupon}
        couponState={price?.couponState}
        explained={explainedBlocks}
        limits={namelessLimits}
        takesCode={false}
        onChange={checkout.changeCoupon}
        noCoupons={{title: 'No tienes cupones disponibles', text: 'Tienes 0 cupones o no aplican\nen esta tienda.'}}
        missing={
          !campaigns.value && (
            <Loaded of={campaigns} title="No pudimos cargar tus cupones">
              {() => null}
            </Loaded>
          )
        }
      />
      <CheckoutSummary
        rows={[
          {label: 'Subtotal', pesos: cart.total},
          ...(sale.applied.length ? [] : [{label: 'Descuento cupón', pesos: 0}]),
          ...discounts.map(row => (row.pesos ? {...row, kind: 'discount' as const} : {...row, sign: '-' as const})),
          {label: 'Total', pesos: due, kind: 'total'},
        ]}
      />
    </Screen>
  )
})

/**
 * Uses nothing from the render, so it stays the same function each time the screen renders.
 */
const logChangeMethod = () =>
  logComponent('boton_clic', 'tieEcoTx', 'boton_cambiarMetodoPago', {boton_cta: 'cambiarMetodoPago'})

/**
 * Returns one text for each chosen list. A variant that has lists is represented by them and its
 * own name is left out; a variant without lists gives its name. A combo with one plain variant and
 * one variant with two lists therefore gives three texts.
 */
function describeChoices(product: StoreProduct): string[] {
  // `choicesOf` returns an empty object for a product without chosen options and otherwise just
  // one of the two keys, so both need a default.
  const {listaVariantes = [], listasModificadores = []} = choicesOf(product)
  // `lists?.map` falls back to the name only when the key is absent. An empty array would make the
  // variant vanish from the summary; `choicesOf` leaves the key out instead of sending an empty
  // one.
  return [
    ...listaVariantes.flatMap(({nombre, listasModificadores: lists}) => lists?.map(describeList) ?? [nombre]),
    ...listasModificadores.map(describeList),
  ]
}

/**
 * Shows where and when to collect the order. An address or comuna that is missing or empty is
 * filtered out before joining, so no stray comma remains when just one of them is known.
 */
const PickupNote = ({store}: {store: StoreLocation}) => (
  <View style={styles.card}>
    <View style={styles.row}>
      <Picture name="tindra_map.svg" width={24} height={24} />
      <View style={styles.grows}>
        <Text style={titleTextStyle16(kitNavyText)}>{store.ubicacionNombreApp}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>
          {[store.ubicacionDireccion, store.ubicacionComuna].filter(text => text).join(', ')}
        </Text>
      </View>
    </View>
    <View style={styles.divider} />
    <View style={styles.row}>
      <Text style={[bodyTextStyle14(kitGreyText), styles.grows]}>Retira pedido cocina en el mesón</Text>
      <Text style={boldTextStyle(kitNavyText)}>5 a 15 min</Text>
    </View>
  </View>
)

/**
 * Each `kind` is at once the value kept in the cart and sent with the order, the label of the
 * option and a part of the event names. Changing the wording here changes all of these.
 */
const preparations: {kind: Preparation; icon: string}[] = [
  {kind: 'Servir', icon: 'servir.svg'},
  {kind: 'Llevar', icon: 'llevar.svg'},
]

/**
 * An observer of its own, because it reads `cart.preparation` while it renders. A new choice can
 * then redraw these options without the rest of the checkout.
 */
const PreparationChoice = observer(function PreparationChoice({cart}: {cart: StoreCart}) {
  // Returns a handler for one option. For `Servir` the tag ends in `para_servir`, in lower case,
  // while the component event carries `paraServir`.
  const choose = (kind: Preparation) => () => {
    firebaseGenericTag(`tindra_sg_pago_para_${kind.toLowerCase()}`, {id_transaccion: cart.transactionId})
    cart.setPreparation(kind)
    logComponent('radioButton_clic', 'tieEcoTx', 'radioButton_modalidadEntrega', {radioButton_cta: `para${kind}`})
  }
  return (
    <View>
      <CheckoutHeading title="¿Cómo prefieres tu pedido?" />
      <ChoiceGroup label="¿Cómo prefieres tu pedido?" style={styles.preparations}>
        {preparations.map(({kind, icon}) => {
          // Drives both the `checked` state for screen readers and the picture, so the two can't
          // disagree. If the cart holds neither kind, both options are shown as unchecked.
          const isOn = cart.preparation === kind
          return (
            <Tap key={kind} role="radio" checked={isOn} onPress={choose(kind)} reach={0} style={styles.preparation}>
              <Picture name={icon} width={24} height={24} />
              <Text style={[mediumTextStyle(kitNavyText), styles.grows]}>{kind}</Text>
              <Picture name={`lib/assets/radio_button_${isOn ? 'filled' : 'unfilled'}.png`} width={24} height={24} />
            </Tap>
          )
        })}
      </ChoiceGroup>
    </View>
  )
})

/**
 * `grows` gives a text the width that its neighbours leave, which pushes the waiting time and the
 * radio picture to the right edge. `flex: 1` in `preparation` makes the two options equally wide.
 */
const styles = StyleSheet.create({
  page: {rowGap: 28},
  panel: {paddingTop: 24, borderTopLeftRadius: 24, borderTopRightRadius: 24, backgroundColor: kitWhite},
  grows: {flex: 1},
  row: {flexDirection: 'row', columnGap: 12},
  card: {padding: 16, rowGap: 14, borderRadius: 16, backgroundColor: kitWhite},
  divider: {height: 1, backgroundColor: kitCardBorder},
  preparations: {flexDirection: 'row', columnGap: 12},
  preparation: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
})
