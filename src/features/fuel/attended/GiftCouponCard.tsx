import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitDisabledFill, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {subtitleTextStyle} from '@/design/text'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {PumpVisit} from '../pump/PumpVisit'
import {captureGiftCoupon} from './captureGiftCoupon'

/** The gift coupon of a refuelling, which the user can take while the tank fills. */
export const GiftCouponCard = observer(function GiftCouponCard({visit}: {visit: PumpVisit}) {
  const {coupon, gift} = visit
  const isOffered = (coupon?.caso === 2 || coupon?.caso === 3) && !!coupon.imagen_url
  if (!isOffered) return null
  return (
    <View style={styles.card}>
      <Heading size={16}>¡Captura un cupón de regalo! 🤩👇</Heading>
      <NetworkImage
        url={coupon.imagen_url}
        placeholder="lib/assets/poc_tindra_eds_coupon_placeholder.png"
        style={styles.image}
      />
      {gift === 'init' && (
        <OrvelButton label={appRemoteSettings.couponButtonText} wide onPressed={() => captureGiftCoupon(visit)} />
      )}
      {gift === 'busy' && (
        <View style={styles.state}>
          <OrvelLoader size={24} />
        </View>
      )}
      {gift === 'done' && (
        <View style={[styles.state, styles.done]}>
          <Picture name="lib/assets/svg/check_circle.svg" width={20} height={20} />
          <Text style={subtitleTextStyle({color: kitGreyText})}>Cupón guardado</Text>
        </View>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  card: {paddingHorizontal: 16, rowGap: 12},
  image: {aspectRatio: 686 / 272, borderRadius: 16},
  state: {height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', columnGap: 8},
  done: {borderRadius: 32, backgroundColor: kitDisabledFill},
})
