import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {CouponCarousel} from '@/design/purchases/CouponCarousel'
import {DashedOutlineBox} from '@/design/panels/DashedOutlineBox'
import {openRoute} from '@/design/navigation'
import {kitGreyText, kitNavyText, kitPaleBlueBorder, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Retry} from '@/design/notices/Retry'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {userDataState} from '@/session/appState'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {unknownList} from '@/session/userData'
import {
  couponLimits,
  couponLimitText,
  formatCouponExpiry,
  type CheckoutCouponState,
  type OfferedCoupon,
} from '@/features/loyalty'
import {CheckoutHeading} from './CheckoutHeading'

type CouponChoiceProps = {
  coupons: OfferedCoupon[]
  state: CheckoutCouponState<OfferedCoupon>
  /** Called after each choice, which changes the price. */
  onChange: (tapped: OfferedCoupon) => unknown
  fromReminderModal?: boolean
  /** Side margin of the surrounding content, which the cards cross to reach the screen's edges. */
  margin?: number
}

type CouponSectionProps = CouponChoiceProps & {
  /** Code of the sale's pre-authorisation. Any other than "1" disables coupons. */
  couponState?: string
  /** Terms to which the notice links. */
  termsUrl?: string
  /** Names of the limits by code, where this checkout has its own; empty for a limit without a name. */
  limits?: Record<string, string | undefined>
  /** Codes for which the notice is shown; by default all. */
  explained?: Set<string>
  /** Offers to type the code of a coupon. */
  takesCode?: boolean
  /** Disables typing a code while coupons are disabled. */
  codeNeedsCoupons?: boolean
  /** Text for users without coupons. `always` shows it while coupons are disabled, too. */
  noCoupons?: {title: string; text?: string; always?: boolean}
  /** Replaces the coupons while they are unknown. Default: a message, if the user's own list could not be read. */
  missing?: ReactNode
}

/** The coupons that the user can apply to this purchase. */
export const CouponSection = observer(function CouponSection({
  couponState = '1',
  termsUrl = AppConfig.loyaltyTermsUrl,
  margin = 24,
  limits,
  explained,
  takesCode = true,
  codeNeedsCoupons = false,
  noCoupons,
  missing = userDataState.current.cupones === unknownList && <UnknownCoupons />,
  ...choice
}: CouponSectionProps) {
  const areOpen = couponState === '1'
  const hasNone = !missing && choice.coupons.length === 0 && (areOpen || noCoupons?.always)
  const isExplained = !areOpen && !hasNone && (explained?.has(couponState) ?? true)
  return (
    <View>
      <CheckoutHeading
        title="Selecciona un cupón"
        link={takesCode ? '¿Tienes un código?' : undefined}
        onLink={codeNeedsCoupons && !areOpen ? undefined : () => openRoute('/redeem_manual', {keepsCode: true})}
      />
      {isExplained && <CouponNotice limit={{...couponLimits, ...limits}[couponState]} termsUrl={termsUrl} />}
      {areOpen && missing}
      {hasNone && <NoCoupons {...noCoupons} />}
      {areOpen && choice.coupons.length > 0 && (
        <View style={{marginHorizontal: -margin}}>
          <CouponChoice {...choice} margin={margin} />
        </View>
      )}
    </View>
  )
})

export const CouponChoice = observer(function CouponChoice({
  coupons,
  state,
  onChange,
  fromReminderModal,
  margin,
}: CouponChoiceProps) {
  const toggle = (id: string) => {
    const coupon = coupons.find(({cuponId}) => cuponId === id)
    if (!coupon) return
    state.toggle(coupon, {fromReminderModal})
    void onChange(coupon)
  }
  const cards = coupons.map(coupon => ({
    id: coupon.cuponId,
    title: coupon.TituloCupon,
    imageUrl: coupon.CodigoImagen,
    expiry: coupon.expiry ?? formatCouponExpiry(coupon),
  }))
  return <CouponCarousel coupons={cards} chosenId={state.selectedCoupon?.cuponId} onToggle={toggle} margin={margin} />
})

/** Why coupons are disabled: a limit, or suspected fraud, which the text does not mention. */
function CouponNotice({limit, termsUrl}: {limit: string | undefined; termsUrl: string}) {
  return (
    <View role="alert" style={[styles.box, styles.notice]}>
      <Picture name="info_circle.svg" width={24} height={24} />
      <Text style={[bodyTextStyle14(kitGreyText), styles.noticeText]}>
        {limit !== undefined ? (
          couponLimitText(limit)
        ) : (
          <>
            {'No puedes seleccionar cupones. Para mayor información, revisa los '}
            <InlineLink text="términos y condiciones." link={termsUrl} />
          </>
        )}
      </Text>
    </View>
  )
}

const UnknownCoupons = () => <Retry title="No pudimos cargar tus cupones" onPress={() => refreshCampaigns('cupones')} />

const NoCoupons = ({
  title = 'No tienes cupones',
  text = 'Canjea tus puntos Brio o recomienda\nla app a tus amigos para tener cupones',
}) => (
  <DashedOutlineBox colour={kitPaleBlueBorder} dashLength={8} gapLength={6} strokeWidth={1} radii={[16, 16, 16, 16]}>
    <View style={[styles.box, styles.nothing]}>
      <Picture name="lib/assets/no_redeemable_coupon.png" width={64} height={64} />
      <View style={styles.noticeText}>
        <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{text}</Text>
      </View>
    </View>
  </DashedOutlineBox>
)

const styles = StyleSheet.create({
  box: {flexDirection: 'row', alignItems: 'center', columnGap: 16, padding: 16, borderRadius: 16},
  notice: {backgroundColor: kitWhite},
  noticeText: {flex: 1, rowGap: 4},
  nothing: {backgroundColor: kitSurfaceBlue},
})
