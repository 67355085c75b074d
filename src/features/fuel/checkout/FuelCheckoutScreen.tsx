import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {askAboutCoupons} from '../../../design/askAboutCoupons'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitBannerBlue} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {firebaseGenericTag} from '../../../platform/analytics'
import {appRemoteSettings} from '../../../session/remoteSettings'
import {pesos} from '../../../values/thousands'
import {describePayment, logAttended} from '../fuelEvents'
import {fuelPayment} from '../fuelPayment'
import {startIslandFromCheckout} from '../island/startIslandSale'
import {payCheckout} from '../payment/payCheckout'
import {CheckoutCoupons, CouponSection} from './CouponSection'
import {fuelCompany, type FuelCheckout} from './FuelCheckout'
import {FuelPaymentMethodSection} from './FuelPaymentMethodSection'
import {FuelProductSection} from './FuelProductSection'
import {FuelSummaryCard} from './FuelSummaryCard'
import {TipSelector} from './TipSelector'

/** Where every sale of the station is paid. */
export const FuelCheckoutScreen = observer(function FuelCheckoutScreen() {
  const {checkout} = fuelPayment()
  if (!checkout) return <Screen title="Detalle de compra" />
  const {sale, tip, paysAttendant, setTip} = checkout
  const takesTip = sale.road !== 'selfService' && !paysAttendant
  const logTypedTip = (amount: number) => logAttended('agregarOtraPropina', {monto_propina: amount})
  return (
    <Screen
      title="Detalle de compra"
      margin={16}
      background={kitBannerBlue}
      contentStyle={styles.page}
      bottom={<FuelPayBar checkout={checkout} />}
    >
      <FuelProductSection lines={sale.lines} />
      <FuelPaymentMethodSection checkout={checkout} />
      {takesTip && (
        <TipSelector
          key={sale.id}
          tip={tip}
          onTip={setTip}
          onTypedTip={sale.road === 'attended' ? logTypedTip : undefined}
        />
      )}
      {!paysAttendant && <CouponSection checkout={checkout} />}
      <FuelSummaryCard checkout={checkout} />
    </Screen>
  )
})

const FuelPayBar = observer(function FuelPayBar({checkout}: {checkout: FuelCheckout}) {
  const {sale, method, total} = checkout
  const pay = useBusyGuard(() => confirmAndPay(checkout))
  const {visit} = fuelPayment()
  const hasShop = sale.road === 'attended' && !!visit?.status && visit.status.tipoEstacion !== 'SITES'
  return (
    <View style={styles.bar}>
      {hasShop && appRemoteSettings.addProductsButton && (
        <OrvelButton
          label="Agregar otro producto"
          wide
          style={OrvelButtonStyle.outlined}
          onPressed={() => startIslandFromCheckout(checkout)}
        />
      )}
      <OrvelButton
        label={total === undefined ? 'Pagar' : `Pagar ${pesos(total)}`}
        wide
        onPressed={method && total !== undefined ? pay : undefined}
      />
    </View>
  )
})

async function confirmAndPay(checkout: FuelCheckout) {
  const {sale, coupon, method, usableCoupons} = checkout
  if (sale.road === 'attended' && method) {
    logAttended('confirmaPago', {tipo_producto: sale.lines[0]?.name ?? '', ...describePayment(checkout, method)})
  }
  if (usableCoupons.length && !coupon.selectedCoupon && !(await remindOfCoupons(checkout))) return
  await payCheckout(checkout)
}

function remindOfCoupons(checkout: FuelCheckout): Promise<boolean> {
  const about = {tipo_origen: 'COMBUSTIBLE_ASISTIDO', id_empresa: fuelCompany}
  if (checkout.sale.road === 'attended') firebaseGenericTag('pago_modalcupones_visualizacion', about)
  return askAboutCoupons({
    drawCoupons: redraw => <CheckoutCoupons checkout={checkout} fromReminderModal onChoice={redraw} />,
    isChosen: () => !!checkout.coupon.selectedCoupon,
    sale: about,
  })
}

const styles = StyleSheet.create({page: {rowGap: 24}, bar: {rowGap: 12}})
