/*
 * Shows the checkout of a QR sale, from the merchant and the products to the summary and the pay
 * button. The state lives in `QrPayment`, and the observers redraw when it changes. A new method
 * or coupon goes to the payment, which requests a new price if the loyalty programme prices the
 * sale. Until that arrives, the total has no amount and the pay button no handler.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ProductSummaryCard} from '@/design/purchases/ProductSummaryCard'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle, mediumTextStyle12, titleTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {leaveService} from '@/session/home'
import {canPay} from '@/session/paymentMethods/paymentMethods'
import {sumOf} from '@/values/sumOf'
import {pesos, pesosOrDash} from '@/values/thousands'
import {CheckoutHeading} from '../checkout/CheckoutHeading'
import {CheckoutMethods} from '../checkout/CheckoutMethods'
import {CheckoutSummary} from '../checkout/CheckoutSummary'
import {CouponSection} from '../checkout/CouponSection'
import {enrolCard} from '../enrolment/enrol'
import type {QrPayment} from './QrPayment'
import type {QrSale} from './qrSale'

/**
 * The total comes from the payment and is not added up from the rows. Without the loyalty
 * programme, a sale of 9000 with a merchant discount of 500 shows its own `total_pago`, such as
 * 8500. While a price is requested, the total row stays without an amount; after a failure the row
 * is left out.
 */
export const QrCheckoutScreen = observer(function QrCheckoutScreen({payment}: {payment: QrPayment}) {
  const {sale, chosen, total, isPricing} = payment
  // There is no sale until it has been read.
  if (!sale) return null
  // Gives `CheckoutMethods` the enrolled card, or `undefined` when the user is sent to another
  // step instead.
  const addMethod = async () => {
    // If the sale admits cards, their enrolment starts directly. Otherwise the step changes to
    // `addingMethod`, and the page with the other options replaces this one.
    if (payment.admittedKinds.includes('oneclick')) return enrolCard()
    payment.openAddMethod()
    return undefined
  }
  return (
    <Screen
      title="Detalle de compra"
      onBack={leaveService}
      background={kitBannerBlue}
      contentStyle={styles.page}
      bottom={!!chosen && <PayButton payment={payment} />}
    >
      <Merchant sale={sale} />
      <Products sale={sale} />
      <CheckoutMethods
        chosen={chosen}
        onChoose={payment.choose}
        payee={payment.admittedKinds}
        addMethod={addMethod}
        pesos={payment.total}
        hasOptionalBalance
      />
      {/* Without the merchant's code nobody knows which coupons fit. */}
      {payment.takesCoupons && !!sale.data_comercio.fidelidad_codigo_empresa && (
        <CouponSection
          coupons={payment.coupons}
          state={payment.coupon}
          couponState={payment.couponState}
          limits={{66: undefined}}
          codeNeedsCoupons
          onChange={payment.askPrice}
        />
      )}
      <CheckoutSummary
        rows={[
          {label: 'Subtotal', pesos: sale.data_venta.monto_venta},
          ...payment.discounts.map(discount => ({...discount, kind: 'discount' as const})),
          ...(total === undefined && !isPricing ? [] : [{label: 'Total', pesos: total, kind: 'total' as const}]),
        ]}
      />
    </Screen>
  )
})

/**
 * Goes through the states of the price in a fixed order: failed, being requested, unknown, known.
 * With a known price of 8000, the label names that amount, which is also the `total` that `pay`
 * works with.
 */
const PayButton = observer(function PayButton({payment}: {payment: QrPayment}) {
  const {total, chosen, isPricing} = payment
  const pay = useBusyGuard(payment.pay)
  const retry = useBusyGuard(payment.askPrice)
  // Must come before the check of `total`, which is `undefined` after a failure too: the user
  // would then have no button to request the price again.
  if (payment.hasPriceFailed) return <OrvelButton label="Reintentar" wide onPressed={retry} />
  // Keeps the button in place without a handler, so an outdated price can't be paid.
  if (isPricing) return <OrvelButton label="Pagar" wide />
  if (total === undefined) return null
  // The chosen method may be one that the merchant doesn't admit. The price is still shown, but
  // the button gets no handler; `pay` makes the same check again.
  const isReady = canPay(payment.admittedKinds, chosen)
  return <OrvelButton label={`Pagar ${pesos(total)}`} wide onPressed={isReady ? pay : undefined} />
})

/**
 * An empty `logo` counts as none and gives the generic picture, which `NetworkImage` also has as
 * its placeholder.
 */
const Merchant = ({sale: {data_comercio: merchant, data_venta}}: {sale: QrSale}) => (
  <View style={styles.merchant}>
    {merchant.logo ? (
      <NetworkImage url={merchant.logo} placeholder="comercio_generico_icon.svg" style={styles.logo} />
    ) : (
      <Picture name="comercio_generico_icon.svg" width={45} height={45} />
    )}
    <View style={styles.grows}>
      <Text style={titleTextStyle16(kitNavyText)}>{merchant.nombre_comercio}</Text>
      <Text style={captionTextStyle12(kitGreyText)}>{data_venta.sucursal_direccion}</Text>
    </View>
  </View>
)

/**
 * The card counts units, not rows: two rows with quantities 2 and 1 give 3. The index is part of
 * each key because the same product name can occur in several rows.
 */
function Products({sale: {data_venta}}: {sale: QrSale}) {
  const {productos: products} = data_venta
  // Without products the heading is left out too, so no empty section remains.
  if (!products.length) return null
  return (
    <View>
      <CheckoutHeading title="Tus productos" />
      <ProductSummaryCard icon="new_cart_icon.svg" count={sumOf(products.map(({cantidad}) => cantidad))}>
        {products.map(({cantidad, descripcion_producto: name, monto}, index) => (
          <View key={`${index} ${name}`} style={styles.product}>
            <View style={styles.quantity}>
              <Text style={mediumTextStyle12(kitNavyText)}>{cantidad ?? '—'}</Text>
            </View>
            <Text style={[bodyTextStyle14(kitNavyText), styles.name]}>{name}</Text>
            <Text style={[mediumTextStyle(kitNavyText), styles.amount]}>{pesosOrDash(monto)}</Text>
          </View>
        ))}
      </ProductSummaryCard>
    </View>
  )
}

/**
 * In a product row, `name` and `amount` share the width beside the quantity in the ratio 2 to 1.
 */
const styles = StyleSheet.create({
  page: {rowGap: 28},
  merchant: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 14,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  logo: {width: 45, height: 45, borderRadius: 12},
  grows: {flex: 1, rowGap: 2},
  product: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  quantity: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitBannerBlue,
  },
  name: {flex: 2},
  amount: {flex: 1, textAlign: 'right'},
})
