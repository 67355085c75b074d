import {useContext, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {BackControl} from '@/design/controls/BackControl'
import {openRoute} from '@/design/navigation'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBannerBlue, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {bodyTextStyle16, titleTextStyle24} from '@/design/text'
import {Tile} from '@/design/Tile'
import {tagFunnel} from '@/platform/analytics'
import {Video} from '@/platform/media/Video'
import {appRemoteSettings} from '@/session/remoteSettings'
import {storeModule} from '../StoreModule'
import {hasDeliveryStation, stationsWithinStoreRadius} from './nearbyStations'
import {logAutomatchMultipleView} from './storeStartEvents'

const logClick = (button: string) =>
  tagFunnel('boton_clic', 'tieTxLan', {componenteUi_nombre: `tieTxLan_boton_${button}`, boton_cta: button})

/** Lets users near a store choose between pick-up and delivery. */
export function StoreLandingScreen() {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  const [nearby] = useState(() => storeModule().nearby)
  const [isDelivered] = useState(() => hasDeliveryStation(nearby))
  const pickUp = () => {
    logClick('retiroEnTiendaLanding')
    if (!nearby.length) return
    openRoute('/map', {mode: 'tindra', listed: nearby.map(({code}) => code)})
    const here = stationsWithinStoreRadius(nearby)
    if (here.length > 1) logAutomatchMultipleView(here)
  }
  const order = () => {
    logClick('deliveryLanding')
    tagFunnel('screen_view', 'tieTxLan', {
      screen_class: '/tieTxLan_ubereats',
      screen_name: 'Tienda Transaccion Landing - Ubereats',
    })
    openRoute('/tindra/delivery')
  }
  return (
    <View style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <LandingHeader />
        <View style={styles.panel}>
          <View>
            <Text style={bodyTextStyle16(kitGreyText)}>¿Te dio hambre?</Text>
            <Heading size={24}>Elige tu forma de compra</Heading>
          </View>
          <Tile
            picture="ecommerce_store_order_icon.svg"
            title="Retiro en tienda"
            text="Adelanta tu compra aquí"
            onPress={pickUp}
          />
          {isDelivered && (
            <Tile picture="ecommerce_delivery_icon.svg" title="Delivery" text="Tindra a domicilio" onPress={order} />
          )}
        </View>
      </ScrollView>
      <View style={[styles.back, {top: top + 8}]}>
        <BackControl on="picture" />
      </View>
    </View>
  )
}

/** Plays the video of the remote settings. Without one, or after a failure, it shows a picture. */
function LandingHeader() {
  const {width} = useScreenSize()
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  const url = appRemoteSettings.landingVideo
  const [film, setFilm] = useState<'loading' | 'playing' | 'failed'>('loading')
  if (!url || film === 'failed') {
    return (
      <View style={[styles.header, {paddingTop: top + 40}]}>
        <Picture name="lib/assets/ecommerce_landing_tindra.png" width={width * 0.78} />
      </View>
    )
  }
  return (
    <View style={[styles.film, {height: width * 0.9}]}>
      <Video
        url={url}
        onReady={() => setFilm('playing')}
        onFailed={() => setFilm('failed')}
        style={StyleSheet.absoluteFill}
      />
      {film === 'loading' ? (
        <OrvelLoader size={64} />
      ) : (
        <View style={styles.welcome}>
          <Picture name="landing_tindrin_logo.svg" height={56} />
          <Text style={titleTextStyle24(kitWhite)}>¡Disfruta en Tindra!</Text>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  content: {flexGrow: 1},
  header: {alignItems: 'center', paddingBottom: 48, backgroundColor: kitBannerBlue},
  film: {alignItems: 'center', justifyContent: 'center', paddingBottom: 24, backgroundColor: kitBannerBlue},
  welcome: {alignItems: 'center', rowGap: 12},
  panel: {
    flexGrow: 1,
    marginTop: -24,
    paddingHorizontal: 24,
    paddingTop: 28,
    paddingBottom: 32,
    rowGap: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: kitWhite,
  },
  back: {position: 'absolute', left: 16},
})
