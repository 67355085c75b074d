/*
 * Shows one coupon with its texts, validity and stickers, and lets the user redeem it at a till
 * when that is possible. The route brings the coupon as it was when the page opened. The screen
 * prefers the record with the same `cuponId` in the shared user data, so a refresh there changes
 * the page. That record determines the state and `canRedeem`, which controls the instructions, the
 * button and the analytics of both.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {DetailHeaderImage, FloatingCloseButton} from '@/design/panels/DetailHeaderImage'
import {closeRoute, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {Notice} from '@/design/notices/Notice'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {accentTextStyle, bodyTextStyle14, buildTextStyle, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {userDataState} from '@/session/appState'
import {couponStateOf} from '@/session/coupons'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Coupon} from '@/session/userData'
import {validityText} from '@/values/dates'
import {pesosOrDash} from '@/values/thousands'
import {isForTill, startQuickRedemption} from '@/features/store'
import {logHowToRedeemCouponCtaEvent, logRedeemCouponCtaEvent} from './couponEvents'
import {expiryMoment} from './usableCoupons'

export const CouponDetailScreen = observer(function CouponDetailScreen({route}: {route: {params: {coupon: Coupon}}}) {
  const {coupon: opened} = route.params
  // The coupon may have been used since the page was opened, also on another phone.
  const coupon = userDataState.current.cupones.find(({cuponId}) => cuponId === opened.cuponId) ?? opened
  // A state that is neither `available` nor `used` is shown below as expired.
  const state = couponStateOf(coupon)
  // The context is `null` without a provider; the inset then counts as 0.
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const canRedeem = state === 'available' && canQuickRedeemCoupon(coupon)
  // Depends on `opened`, which stays the same object when the user data is refreshed. With
  // `coupon` in its place, a replaced record would log both views again. They are also logged when
  // the coupon becomes redeemable later.
  useEffect(() => {
    if (!canRedeem) return
    logHowToRedeemCouponCtaEvent('boton_ver', opened)
    logRedeemCouponCtaEvent('boton_ver', opened)
  }, [canRedeem, opened])

  const explain = () => {
    openRoute('/promociones/como-canjear', {kind: 'coupon', id: coupon.cuponId})
    logHowToRedeemCouponCtaEvent('boton_clic', coupon)
  }
  // Returns what `startQuickRedemption` gives, so that the guard receives it and not `undefined`.
  const redeem = useBusyGuard(() => {
    logRedeemCouponCtaEvent('boton_clic', coupon)
    return startQuickRedemption({kind: 'coupon', id: coupon.cuponId, businesses: coupon.codigoEmpresa_validacion})
  })

  // The bottom inset goes to whatever is lowest on the screen. With an inset of 34, the page gets
  // 24 and the band 58 when the coupon can be redeemed; otherwise there is no band and the page
  // gets 58.
  return (
    <View style={styles.screen}>
      <PageScroll contentContainerStyle={[styles.page, {paddingBottom: (canRedeem ? 0 : bottom) + 24}]}>
        <View>
          <DetailHeaderImage imageUrl={coupon.CodigoImagenGrande} />
          <CouponExclusivityStickers businesses={coupon.codigoEmpresa_validacion} />
        </View>
        <View style={styles.texts}>
          <Heading size={28}>{coupon.TituloCupon}</Heading>
          <Text style={subtitleTextStyle({color: kitNavyText})}>{coupon.DescripcionCupon}</Text>
          {coupon.CodigoTipoCupon === 'CUPON_GIF' && (
            <Text style={subtitleTextStyle({color: kitNavyText})}>
              <Text>{`Saldo: ${pesosOrDash(coupon.SaldoCupon)} / `}</Text>
              <Text style={bodyTextStyle14(kitNavyText)}>{`Monto total de ${pesosOrDash(coupon.SaldoInicial)}`}</Text>
            </Text>
          )}
          <Text style={bodyTextStyle14(kitGreyText)}>{coupon.DescripcionCuponLarga}</Text>
          {state === 'available' ? (
            <Text style={buildTextStyle({color: kitGreyText, size: 10})}>
              {validityText('Cupón válido', coupon.FechaCreacion, coupon.FechaExpiracion)}
            </Text>
          ) : (
            <Notice kind="info">
              {state === 'used' ? 'Ya usaste este cupón.' : `Este cupón venció el ${expiryMoment(coupon)}.`}
            </Notice>
          )}
        </View>
        {canRedeem && (
          <Tap onPress={explain} reach={8} style={styles.howTo}>
            <Text style={accentTextStyle()}>¿Cómo canjear cupón?</Text>
          </Tap>
        )}
      </PageScroll>
      <FloatingCloseButton onPressed={closeRoute} />
      {canRedeem && (
        <View style={[styles.band, {paddingBottom: 24 + bottom}]}>
          <OrvelButton label="Ir a canjear" wide onPressed={redeem} />
        </View>
      )}
    </View>
  )
})

/** Returns whether the app can start a purchase at a till with this coupon. */
const canQuickRedeemCoupon = (coupon: Coupon) =>
  appRemoteSettings.couponCallToAction &&
  isForTill('coupon', coupon.CodigoTipoCupon) &&
  coupon.codigoEmpresa_validacion.includes('TINDRA') &&
  coupon.codigoCliente_validacion.includes('DRAVIPERSONAS')

/**
 * Lies over the header image, because its style is absolute within the view that wraps both. The
 * sticker names can serve as keys since `stickersFor` never returns one twice.
 */
function CouponExclusivityStickers({businesses}: {businesses: string[]}) {
  const stickers = stickersFor(businesses)
  if (!stickers.length) return null
  return (
    <View style={styles.stickers}>
      {stickers.map(sticker => (
        <View key={sticker} style={styles.sticker}>
          <Picture name={`lib/assets/${sticker}.png`} height={20} />
        </View>
      ))}
    </View>
  )
}

/**
 * The order of the checks matters, as the first match decides. A match in the first check gives a
 * single sticker, whatever else the coupon lists. Of the two businesses after it, both together
 * give two plain stickers, and one alone gives its `exclusive` one. Other businesses give none.
 */
function stickersFor(businesses: string[]): string[] {
  const takes = (business: string) => businesses.includes(business)
  if (takes('ORVELCOMBUSTIBLE') || takes('DRAVIPERSONAS')) return ['paid_by_dravi']
  if (takes('TINDRA')) return takes('LUMBA') ? ['sticker_tindra', 'sticker_lumba'] : ['exclusive_tindra']
  return takes('LUMBA') ? ['exclusive_lumba'] : []
}

/**
 * The sticker's radius is half its height, which rounds its ends fully.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  page: {flexGrow: 1},
  stickers: {position: 'absolute', right: 12, bottom: 16, flexDirection: 'row', columnGap: 5},
  sticker: {
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: kitWhite,
    boxShadow: '0 2px 8px #0C122D1F',
  },
  texts: {paddingHorizontal: 24, paddingTop: 20, rowGap: 10},
  howTo: {alignSelf: 'center', marginTop: 28},
  band: {padding: 24, borderTopWidth: 1, borderColor: kitCardBorder, backgroundColor: kitWhite},
})
