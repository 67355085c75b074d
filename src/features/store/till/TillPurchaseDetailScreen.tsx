import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue} from '@/design/palette'
import {ProductSummaryCard, ProductSummaryLine} from '@/design/purchases/ProductSummaryCard'
import {Screen} from '@/design/Screen'
import {useBusyGuard} from '@/design/useBusyGuard'
import {useNeeded} from '@/design/useNeeded'
import {leaveService} from '@/session/home'
import {canPay, attendantMethod} from '@/session/paymentMethods/paymentMethods'
import {pesos} from '@/values/thousands'
import {
  CheckoutHeading,
  CheckoutMethods,
  CheckoutSummary,
  CouponSection,
  enrolCard,
  remindOfCoupons,
} from '@/features/payments'
import {explainedBlocks, namelessLimits} from '../saleTotal/couponBlocks'
import type {CashierCheckoutController} from './CashierCheckoutController'
import {startTillPayment} from './startTillPayment'
import {logAddCard, logChangeMethod, logCoupon, logPay, logProducts} from './tillEvents'

/** The goods of a till's sale, with payment method and coupons. */
export const TillPurchaseDetailScreen = observer(function TillPurchaseDetailScreen({
  route,
}: {
  route: {params: {checkout: CashierCheckoutController}}
}) {
  const {checkout} = route.params
  const {message, sale} = checkout
  useNeeded(checkout.payment?.status !== 'ok')
  const add = async () => {
    logAddCard()
    const card = await enrolCard()
    if (card) await checkout.payWith(card)
    return undefined
  }
  const changeCoupon = () => {
    logCoupon()
    return sale.ask()
  }
  return (
    <Screen
      title="Detalle de compra"
      onBack={leaveService}
      background={kitBannerBlue}
      contentStyle={styles.page}
      bottom={<PayButton checkout={checkout} />}
    >
      {message.detalleVenta.length > 0 && (
        <View>
          <CheckoutHeading title="Tus productos" />
          <ProductSummaryCard
            icon="ecommerce_empty_cart.svg"
            count={message.detalleVenta.length}
            onToggle={logProducts}
          >
            {message.detalleVenta.map(({descriProd, cantidad, precio}, index) => (
              <ProductSummaryLine key={index} name={descriProd ?? ''} quantity={cantidad} amount={precio} />
            ))}
          </ProductSummaryCard>
        </View>
      )}
      <CheckoutMethods
        payee="store"
        chosen={sale.method}
        onChoose={checkout.choose}
        onLook={logChangeMethod}
        addMethod={add}
        others={[attendantMethod]}
        pesos={sale.due}
        hasOptionalBalance
      />
      <CouponSection
        coupons={checkout.coupons}
        state={sale.coupon}
        couponState={checkout.couponState}
        explained={explainedBlocks}
        limits={namelessLimits}
        noCoupons={{title: 'No tienes Cupones', always: true}}
        onChange={changeCoupon}
      />
      <CheckoutSummary rows={checkout.summary} />
    </Screen>
  )
})

const PayButton = observer(function PayButton({checkout}: {checkout: CashierCheckoutController}) {
  const {method, due} = checkout.sale
  const pay = useBusyGuard(() => confirmAndPay(checkout))
  if (due === undefined) return <OrvelButton label="Pagar" wide />
  return <OrvelButton label={`Pagar ${pesos(due)}`} wide onPressed={canPay('store', method) ? pay : undefined} />
})

async function confirmAndPay(checkout: CashierCheckoutController): Promise<void> {
  const {sale, message} = checkout
  // Users who can't use their coupons now need no reminder of them.
  const coupons = checkout.couponState === '1' ? checkout.coupons : []
  const isReminded = coupons.length > 0 && !sale.coupon.selectedCoupon
  const goesOn = await remindOfCoupons({
    coupons,
    state: sale.coupon,
    company: message.codigoEmpresa,
    origin: message.tipoOrigen,
    onChange() {
      logCoupon()
      return sale.ask()
    },
  })
  if (!goesOn) return
  if (!isReminded) logPay()
  await startTillPayment(checkout)
}

const styles = StyleSheet.create({page: {rowGap: 28}})
