import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {CouponCarousel} from '../../../design/CouponCarousel'
import {DashedOutlineBox} from '../../../design/DashedOutlineBox'
import {kitBlue, kitGreyText, kitNavyText, kitPaleBlueBorder, kitSurfaceBlue} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {buildTextStyle} from '../../../design/text'
import {AppConfig} from '../../../network/endpoints'
import {launchURL} from '../../../platform/launchURL'
import {openWhenBuilt} from '../../home'
import {formatCouponExpiry} from '../../loyalty'
import {logAttended} from '../fuelEvents'
import type {FuelCheckout} from './FuelCheckout'
import {Card, Section} from './Section'

const enterCode = {label: '¿Tienes un código?', onPress: () => openWhenBuilt('/redeem_manual', 'Invita y gana')}

/** What lowers the price of this purchase. */
export const CouponSection = observer(function CouponSection({checkout}: {checkout: FuelCheckout}) {
  const hasCoupons = checkout.usableCoupons.length > 0
  return (
    <Section title="Selecciona un cupón" link={enterCode}>
      {checkout.couponStatus !== 'normal' ? (
        <FuelCouponsUnavailableNotice />
      ) : hasCoupons ? (
        <View style={styles.bleed}>
          <CheckoutCoupons checkout={checkout} />
        </View>
      ) : (
        <NoCoupons />
      )}
    </Section>
  )
})

type CheckoutCouponsProps = {checkout: FuelCheckout; fromReminderModal?: boolean; onChoice?: () => void}

export const CheckoutCoupons = observer(function CheckoutCoupons({
  checkout,
  fromReminderModal = false,
  onChoice,
}: CheckoutCouponsProps) {
  const {coupon, sale, usableCoupons} = checkout
  const toggle = async (id: string) => {
    const priced = checkout.toggleCoupon(id, {fromReminderModal})
    onChoice?.()
    if (sale.road === 'attended' && !fromReminderModal) {
      const {CodigoTipoCupon = '', DescripcionCupon = ''} = coupon.selectedCoupon ?? {}
      logAttended('seleccionCuponCheckout', {codigo_tipo_cupon: CodigoTipoCupon, descripcion_cupon: DescripcionCupon})
    }
    await priced
    // The sale may not have accepted it.
    onChoice?.()
  }
  const cards = usableCoupons.map(one => ({
    id: one.cuponId,
    title: one.TituloCupon,
    imageUrl: one.CodigoImagen,
    expiry: formatCouponExpiry(one),
  }))
  return <CouponCarousel coupons={cards} chosenId={coupon.selectedCoupon?.cuponId} onToggle={toggle} />
})

const NoCoupons = () => (
  <DashedOutlineBox colour={kitPaleBlueBorder} dashLength={8} gapLength={6} strokeWidth={1} radii={[16, 16, 16, 16]}>
    <View style={styles.none}>
      <Picture name="lib/assets/no_redeemable_coupon.png" width={56} height={56} />
      <View style={styles.texts}>
        <Text style={buildTextStyle({color: kitNavyText, size: 14, weight: 700})}>No tienes cupones</Text>
        <Text style={buildTextStyle({color: kitGreyText, size: 12})}>
          {'Canjea tus puntos Brio o recomienda\nla app a tus amigos para tener cupones'}
        </Text>
      </View>
    </View>
  </DashedOutlineBox>
)

const FuelCouponsUnavailableNotice = () => (
  <Card>
    <View style={styles.centred}>
      <Picture name="info_circle.svg" width={24} height={24} color={kitGreyText} />
    </View>
    <Text style={[buildTextStyle({color: kitGreyText, size: 12}), styles.notice]}>
      {'No puedes seleccionar cupones. Para mayor información, revisa los '}
      <Text
        role="link"
        onPress={() => void launchURL(AppConfig.appTermsUrl)}
        style={buildTextStyle({color: kitBlue, size: 12, weight: 500})}
      >
        términos y condiciones.
      </Text>
    </Text>
  </Card>
)

const styles = StyleSheet.create({
  bleed: {marginHorizontal: -16},
  none: {flexDirection: 'row', alignItems: 'center', columnGap: 12, padding: 16, backgroundColor: kitSurfaceBlue},
  texts: {flex: 1, rowGap: 4},
  centred: {alignItems: 'center'},
  notice: {textAlign: 'center'},
})
