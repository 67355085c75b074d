import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import type {Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue} from '@/design/palette'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {useBusyGuard} from '@/design/useBusyGuard'
import {useNeeded} from '@/design/useNeeded'
import {AppConfig} from '@/network/endpoints'
import {firebaseGenericTag} from '@/platform/analytics'
import {canPay} from '@/session/paymentMethods/paymentMethods'
import {appRemoteSettings} from '@/session/remoteSettings'
import {pesos} from '@/values/thousands'
import {CheckoutSummary, CouponSection, remindOfCoupons, requireMethod} from '@/features/payments'
import {refreshBalanceIfUnlocked} from '@/features/wallet'
import {describePayment, logAttended} from '../fuelEvents'
import {addIslandSale} from '../island/startIslandSale'
import {payCheckout} from '../payment/payCheckout'
import type {FuelCheckout} from './FuelCheckout'
import {fuelCompany} from './fuelSales'
import {leaveCheckout} from './openCheckout'
import {FuelPaymentMethodSection} from './FuelPaymentMethodSection'
import {FuelProductSection} from './FuelProductSection'
import {TipSelector} from './TipSelector'

/** The checkout for all sales of the station. */
export const FuelCheckoutScreen = observer(function FuelCheckoutScreen({
  route,
}: {
  route: {params: Routes['/combustible/compra']}
}) {
  const {checkout, unpaid} = route.params
  const {sale, tip, paysAttendant, setTip} = checkout
  useNeeded(checkout.payment?.status !== 'ok')
  const takesTip = sale.kind !== 'selfService' && !paysAttendant
  const changeCoupon = () => {
    if (sale.kind === 'attended') logCouponChoice(checkout)
    return checkout.reprice()
  }
  const logTypedTip = (amount: number) => logAttended('agregarOtroPropina', {monto_propina: amount})
  return (
    <Screen
      title="Detalle de compra"
      onBack={() => leaveCheckout(unpaid)}
      hasSystemBack={sale.kind !== 'selfService'}
      background={kitBannerBlue}
      scrolls={false}
      contentStyle={styles.frame}
      bottom={<FuelPayBar checkout={checkout} />}
    >
      <PullToRefresh key={sale.id} onRefresh={refreshBalanceIfUnlocked} contentContainerStyle={styles.page}>
        <FuelProductSection lines={sale.lines} />
        <FuelPaymentMethodSection checkout={checkout} />
        {takesTip && (
          <TipSelector tip={tip} onTip={setTip} onTypedTip={sale.kind === 'attended' ? logTypedTip : undefined} />
        )}
        {!paysAttendant && (
          <CouponSection
            coupons={checkout.usableCoupons}
            state={checkout.coupon}
            couponState={checkout.couponStatus === 'normal' ? '1' : checkout.couponStatus}
            termsUrl={AppConfig.appTermsUrl}
            onChange={changeCoupon}
          />
        )}
        <CheckoutSummary rows={checkout.summary} />
      </PullToRefresh>
    </Screen>
  )
})

const FuelPayBar = observer(function FuelPayBar({checkout}: {checkout: FuelCheckout}) {
  const {sale, method, total, isPriceMissing, reprice} = checkout
  const pay = useBusyGuard(() => confirmAndPay(checkout))
  const stationType = sale.kind === 'attended' ? checkout.visit?.status?.tipoEstacion : undefined
  const hasShop = !!stationType && stationType !== 'SITES'
  return (
    <View style={styles.bar}>
      {hasShop && appRemoteSettings.addProductsButton && (
        <OrvelButton label="Agregar otro producto" wide style={OrvelButtonStyle.outlined} onPressed={addIslandSale} />
      )}
      {total === undefined && isPriceMissing ? (
        <OrvelButton label="Reintentar" wide onPressed={reprice} />
      ) : (
        <OrvelButton
          label={total === undefined ? 'Pagar' : `Pagar ${pesos(total)}`}
          wide
          onPressed={canPay('fuel', method) && total !== undefined ? pay : undefined}
        />
      )}
    </View>
  )
})

async function confirmAndPay(checkout: FuelCheckout) {
  const {sale, coupon, method, forgottenCoupons: coupons} = checkout
  checkout.beginAgreement()
  const about = {tipo_origen: 'COMBUSTIBLE_ASISTIDO', id_empresa: fuelCompany}
  if (sale.kind === 'attended' && method) {
    if (checkout.total && !(await requireMethod(method))) return
    logAttended('confirmaPago', {tipo_producto: sale.lines[0]?.name ?? '', ...describePayment(checkout, method)})
    if (coupons.length) firebaseGenericTag('pago_modalcupones_visualizacion', about)
  }
  const goesOn = await remindOfCoupons({
    coupons,
    state: coupon,
    company: fuelCompany,
    origin: about.tipo_origen,
    onChange: checkout.reprice,
  })
  if (goesOn) await payCheckout(checkout)
}

function logCouponChoice({coupon}: FuelCheckout) {
  const {CodigoTipoCupon = '', DescripcionCupon = ''} = coupon.selectedCoupon ?? {}
  logAttended('seleccionCuponCheckout', {codigo_tipo_cupon: CodigoTipoCupon, descripcion_cupon: DescripcionCupon})
}

const styles = StyleSheet.create({
  // The cards scroll up to the edges of the screen.
  frame: {paddingHorizontal: 0},
  page: {paddingHorizontal: 24, paddingTop: 8, paddingBottom: 16, rowGap: 24},
  bar: {rowGap: 12},
})
