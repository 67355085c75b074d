/*
 * Shows the wallet as a tile with a link to its digital card, or a banner that opens one when the
 * user has none. The choice rests solely on whether a `wallet` is passed in. Taps on the link and
 * the banner are logged before the wallet feature takes over, and the tile's options button leads
 * to the sheet of `editMethod`.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBannerBlue, kitBlue, kitCardBorder, kitNavyText, kitWhite, warningGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {firebaseGenericTag, tagFunnel} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {openDigitalCard, openInWallet, openWallet} from '@/features/wallet'
import {editMethod, OptionsButton} from './editMethod'
import {PaymentMethodTile} from './PaymentMethodTile'

/** The wallet, or an invitation to open one. */
export const WalletArea = ({wallet}: {wallet?: PaymentMethod}) =>
  wallet ? <WalletTile wallet={wallet} /> : <ActivationBanner />

/**
 * The digital card is opened through `openInWallet`, which receives the opening function itself
 * and not its result.
 */
function showDigitalCard() {
  tagFunnel('boton_clic', 'tar', {componenteUi_nombre: 'tar_resumen_boton_irATarjetaDigital'})
  return openInWallet(openDigitalCard)
}

/**
 * Logged before opening, so the event counts taps on the banner and not wallets that were really
 * activated.
 */
function activate() {
  firebaseGenericTag('opayHome_bannerActivarOpay', {id_equipo: getDeviceId()})
  return openWallet()
}

/**
 * The tile gets a copy with a fixed name, so the stored method keeps its own, and `editMethod`
 * receives the original. A favourite wallet has no options button; the empty view in its place
 * keeps the tile from showing a radio button and from becoming tappable. The frame is off because
 * the box around the tile and the strip already has a border.
 */
const WalletTile = ({wallet}: {wallet: PaymentMethod}) => (
  <>
    <Heading size={16} style={styles.heading}>
      Orvel Pay
    </Heading>
    <View style={styles.box}>
      <PaymentMethodTile
        method={{...wallet, name: 'Orvel Pay'}}
        isFramed={false}
        action={
          isFavouritePaymentMethod(wallet) ? (
            <View />
          ) : (
            <OptionsButton method={wallet} onPress={() => editMethod(wallet)} />
          )
        }
      />
      <View style={styles.strip}>
        <View style={styles.texture}>
          <Picture name="corner_texture.svg" width={72} height={36} fit="cover" />
        </View>
        <Text style={mediumTextStyle12(kitNavyText)}>Acumula más puntos Brio</Text>
      </View>
    </View>
    <Tap onPress={showDigitalCard} role="link" reach={8} style={styles.link}>
      <Text style={mediumTextStyle(kitBlue)}>Ir a tarjeta digital Orvel Pay</Text>
      <Picture name="chevron_right.svg" width={16} height={16} />
    </Tap>
  </>
)

/**
 * The picture comes first and fills the banner, so the texts are painted over it. The chip beside
 * the heading lies outside the tappable area; only the banner responds.
 */
const ActivationBanner = () => (
  <>
    <View style={[styles.heading, styles.title]}>
      <Heading size={16}>Orvel Pay</Heading>
      <View style={styles.chip}>
        <Text style={mediumTextStyle12(kitBlue)}>Actívala aquí</Text>
      </View>
    </View>
    <Tap onPress={activate} label="Activar Orvel Pay" reach={0} style={styles.banner}>
      <View style={StyleSheet.absoluteFill}>
        <Picture name="lib/assets/banner.png" width="100%" height="100%" fit="cover" />
      </View>
      <Text style={buildTextStyle({color: kitWhite, size: 18, weight: 700})}>Orvel Pay</Text>
      <Text style={[bodyTextStyle14(kitWhite), styles.bannerText]}>
        Activa tu cuenta digital, úsala y disfruta de sus beneficios
      </Text>
    </Tap>
  </>
)

/**
 * `overflow: 'hidden'` on the box and the banner clips the strip and the picture to the rounded
 * corners.
 */
const styles = StyleSheet.create({
  heading: {marginBottom: 12},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  chip: {paddingHorizontal: 10, paddingVertical: 3, borderRadius: 12, backgroundColor: kitBannerBlue},
  box: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16, overflow: 'hidden'},
  strip: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    backgroundColor: warningGround,
    overflow: 'hidden',
  },
  texture: {position: 'absolute', right: 0, top: 0},
  link: {flexDirection: 'row', alignItems: 'center', columnGap: 4, alignSelf: 'flex-start', marginTop: 12},
  banner: {minHeight: 112, justifyContent: 'center', padding: 20, borderRadius: 16, overflow: 'hidden', rowGap: 4},
  bannerText: {maxWidth: '62%'},
})
