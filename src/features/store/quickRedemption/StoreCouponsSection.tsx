/*
 * Shows a banner with the number of coupons that are valid in the open store, and opens a sheet in
 * which one can be picked. The campaigns come from the store visit and are observed, so the banner
 * follows each refresh. The tapped coupon goes to redeemCampaign, which takes over from there.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native'
import {useAfterFirstRender} from '@/design/lists/useAfterFirstRender'
import {CouponFace, couponLabel} from '@/design/purchases/CouponCarousel'
import {kitBlue, kitGreyText, kitNavyText, kitToastNavy, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, captionTextStyle12, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {couponExpiryShortLabel} from '@/features/loyalty'
import type {StoreCoupon} from '../storeApi'
import {useStore} from '../useStore'
import {logCouponsOpened, logCouponsShown} from './campaignEvents'
import {redeemCampaign} from './redeemCampaign'

/** Shows on the store's home how many coupons the user can use here. */
export const StoreCouponsSection = observer(function StoreCouponsSection() {
  const {value: campaigns, isLoading} = useStore().campaigns
  const coupons = campaigns?.cuponesValidosTienda ?? []
  const count = coupons.length
  // Depends on campaigns as well as on the number, so a refresh that again brings three coupons is
  // reported too. Zero coupons are not reported.
  useEffect(() => {
    if (count) logCouponsShown(count)
    // Reported again after each refresh.
  }, [campaigns, count])
  // The spinner is only for the time before the first result. During a later refresh the known
  // coupons stay in view.
  if (!campaigns && isLoading) return <ActivityIndicator size={32} color={kitBlue} style={styles.loading} />
  // Covers a store without coupons as well as campaigns that didn't load, so the home shows
  // nothing in either case. Beyond this point the number is at least 1, and the singular text is
  // for exactly 1.
  if (!count) return null
  const open = () => {
    logCouponsOpened()
    ask(close => <MyStoreCouponsSheet coupons={coupons} onClose={close} />, 'sheet')
  }
  return (
    <Tap onPress={open} reach={0} style={styles.banner}>
      <Picture name="subhome_coupons_promo.svg" width={32} height={32} />
      <Text style={captionTextStyle12(kitWhite)}>
        {'Tienes'}
        <Text style={buildTextStyle({color: kitWhite, size: 12, weight: 700})}>
          {count < 2 ? ` ${count} cupón disponible ` : ` ${count} cupones disponibles `}
        </Text>
        {' ¡Aquí!'}
      </Text>
      <Picture name="chevron_right.svg" width={24} height={24} color={kitWhite} />
    </Tap>
  )
})

/**
 * Number of coupons that the sheet draws in its first render.
 */
const inSight = 4

function MyStoreCouponsSheet({coupons, onClose}: {coupons: StoreCoupon[]; onClose: () => void}) {
  // Keeps the first render short so that the sheet can appear sooner. Of ten coupons, four are
  // drawn at first and the full list follows. The keys are the coupon ids, so the first four are
  // kept and not built again.
  const isAfterFirstRender = useAfterFirstRender()
  return (
    <Sheet onClose={onClose} radius={24} hasFixedTop style={styles.sheet}>
      <View style={styles.top}>
        <SheetHeader title="Mis cupones disponibles" />
      </View>
      <View style={styles.texts}>
        <Text style={titleTextStyle16(kitNavyText)}>¡Aprovéchalos!</Text>
        <Text style={bodyTextStyle14(kitGreyText)}>
          Selecciona un cupón.
          <Text style={mediumTextStyle(kitGreyText)}>{' Recuerda solo puedes aplicar un cupón por compra.'}</Text>
        </Text>
      </View>
      {(isAfterFirstRender ? coupons : coupons.slice(0, inSight)).map(coupon => {
        // The label function reads the date under a key with a capital letter, while the store's
        // coupons have it with a small one. The same label is used for the picture and for the
        // spoken text.
        const expiry = couponExpiryShortLabel({FechaExpiracion: coupon.fechaExpiracion})
        return (
          <Tap
            key={coupon.cuponId}
            onPress={() => redeemCampaign(coupon)}
            label={couponLabel(coupon.titulo, expiry)}
            reach={0}
            style={styles.coupon}
          >
            <CouponFace title={coupon.titulo} imageUrl={coupon.codigoImagen} expiry={expiry} />
          </Tap>
        )
      })}
    </Sheet>
  )
}

/**
 * The height of a coupon follows from its width. On a sheet 390 points wide, 342 remain between
 * the paddings, which makes 342 × 9 / 19 = 162. The fixed ratio holds the place before the picture
 * has loaded.
 */
const styles = StyleSheet.create({
  loading: {marginVertical: 36},
  banner: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    marginHorizontal: 24,
    borderRadius: 12,
    backgroundColor: kitToastNavy,
  },
  sheet: {paddingHorizontal: 24, paddingBottom: 24, rowGap: 16},
  top: {paddingTop: 20, backgroundColor: kitWhite},
  texts: {rowGap: 4},
  coupon: {aspectRatio: 19 / 9, borderRadius: 16, overflow: 'hidden'},
})
