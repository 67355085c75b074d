/*
 * Shows the digital and the physical card side by side, with a title that fits their states, two
 * shortcuts and a strip of discount banners. It keeps no state of its own: the cards, texts, links
 * and banners come from the wallet's personal account on each render. The same `reloadBalances`
 * serves the return hook, the age label, the pull gesture and the retry notice, so that whatever
 * it changes in the wallet shows up through the MobX observer. Without an account only the heading
 * and the foot appear.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {useReturn} from '@/design/loading/useLoadable'
import {NetworkImage} from '@/design/NetworkImage'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Retry} from '@/design/notices/Retry'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, buildTextStyle, titleTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {openCustomWebView} from '@/features/webview'
import type {WalletBanner} from '../../walletData'
import {WalletAge} from '../../home/WalletAge'
import {reloadBalances, returnToWalletHome, wallet} from '../../WalletStore'
import {cardHome} from '../CardHome'
import {openCardLink} from '../entries'
import {CardActionButton} from '../home/CardActionButtons'
import {areAllCardsKnown, findCard} from '../ownCards'
import {cardsHubTitle} from './cardsHubTitle'
import {DigitalCardTile, PhysicalCardTile} from './CardTiles'

/** The user's cards and their discounts. */
export const CardsHubScreen = observer(function CardsHubScreen() {
  const {personalAccount: account} = wallet()
  const {stateOf} = cardHome()
  useReturn(reloadBalances)
  // `findCard` prefers a card that is not closed and falls back to a closed one, so a closed card
  // still gets a tile and still counts for the title.
  const [digital, physical] = [findCard('D'), findCard('F')]
  // Tells a card that the user does not have from one that could not be read. An empty list counts
  // as known, so both tiles appear without a card. A list with an unreadable entry, or no list, is
  // unknown, and then a tile appears only for a card that was found.
  const areAllKnown = areAllCardsKnown()
  // An unreadable entry does not matter once both kinds were found. With a digital card and one
  // unreadable entry this is true, and the notice says "todas tus tarjetas"; with no card found it
  // leaves out "todas".
  const isOneMissing = !areAllKnown && !(digital && physical)
  // An unread card could change the title, so a neutral one stands in until all cards are known.
  // With a digital card in state `ASIGNADA` and no physical one, the result is "Selecciona una
  // tarjeta".
  const title = areAllKnown ? cardsHubTitle(digital && stateOf(digital), physical && stateOf(physical)) : 'Tus tarjetas'
  return (
    <Screen onBack={returnToWalletHome} scrolls={false} margin={0}>
      <PullToRefresh onRefresh={reloadBalances} style={styles.page} contentContainerStyle={styles.content}>
        <View style={styles.heading}>
          <WalletAge load={reloadBalances} />
          <Heading size={24}>{title}</Heading>
          <Text style={bodyTextStyle16(kitGreyText)}>
            {'Acumula '}
            <Text style={titleTextStyle16(kitNavyText)}>puntos Brio</Text>
            {' por cada compra'}
          </Text>
        </View>
        {account && (
          <>
            <View style={styles.pair}>
              {(digital || areAllKnown) && (
                <DigitalCardTile texts={account.contenidoDinamicoCards.cardHomeTarjetaDigital} card={digital} />
              )}
              {(physical || areAllKnown) && (
                <PhysicalCardTile texts={account.contenidoDinamicoCards.cardHomeTarjetaFisica} card={physical} />
              )}
            </View>
            {isOneMissing && (
              <Retry
                title={`No pudimos cargar ${digital || physical ? 'todas ' : ''}tus tarjetas`}
                onPress={reloadBalances}
              />
            )}
            <View style={styles.pair}>
              <CardActionButton
                icon="discount_wave.svg"
                label={orvelPayRemoteSettings.benefitsButtonText}
                onPress={() => openCardLink(account.urlDescuento, 'Descuentos')}
              />
              <CardActionButton
                icon="exchange.svg"
                label="Convertir"
                onPress={() => openCardLink(account.urlConversor, 'Convertir')}
              />
            </View>
            <FeaturedDiscounts banners={account.banners.bannersDescuentos} />
          </>
        )}
        <View style={styles.foot}>
          <Text style={buildTextStyle({size: 20})}>✨</Text>
          <Text numberOfLines={4} style={[bodyTextStyle14(kitGreyText), styles.centred]}>
            Activa tus tarjetas y desbloquea estos beneficios y descuentos
          </Text>
        </View>
      </PullToRefresh>
    </Screen>
  )
})

/**
 * Shows the banners in a row that scrolls sideways, or nothing at all, heading included, if there
 * are none. The index serves as key and as spoken label, so the first banner is "Descuento 1".
 */
function FeaturedDiscounts({banners}: {banners: WalletBanner[]}) {
  // The hook must run before the early return, because React needs the same hooks on each render.
  // A banner takes 85 % of the width: on a screen of 400 it is 340 wide, which leaves the edge of
  // the next one in view.
  const {width} = useScreenSize()
  if (!banners.length) return null
  return (
    <View style={styles.discounts}>
      <Heading size={16} weight={500} style={styles.title}>
        Descuentos destacados
      </Heading>
      <CardRow contentContainerStyle={styles.strip}>
        {banners.map((banner, index) => (
          <Tap key={index} onPress={() => openDiscountBanner(banner)} label={`Descuento ${index + 1}`} reach={0}>
            <NetworkImage
              url={banner.bannerImage}
              loading={<ShimmerBox width="100%" height="100%" margin={{}} />}
              caption={<ShimmerBox width="100%" height="100%" margin={{}} />}
              style={[styles.banner, {width: width * 0.85}]}
            />
          </Tap>
        ))}
      </CardRow>
    </View>
  )
}

function openDiscountBanner({bannerImage, link}: WalletBanner) {
  // Only web links open from here. A banner with an empty link or a deep link ignores the tap, and
  // no selection is logged for it.
  if (!link.value || link.isDeeplink) return
  AmplitudService.logEvent('seleccionBannerTarjetas', {banner_nombre_imagen: bannerImage})
  openCustomWebView(link.value, {errorEvent: 'errorWebviewBannerTarjetas'})
}

/**
 * The banner's height follows from its width: 340 wide gives about 59. `maxHeight` takes over at a
 * screen width of about 432. The growing `content` and `foot` push the closing text to the bottom
 * when the page is shorter than the screen.
 */
const styles = StyleSheet.create({
  page: {flex: 1},
  content: {flexGrow: 1, paddingBottom: 24, rowGap: 16},
  heading: {paddingHorizontal: 16, rowGap: 4},
  pair: {flexDirection: 'row', columnGap: 12, paddingHorizontal: 16},
  discounts: {marginTop: 8, rowGap: 12},
  title: {paddingHorizontal: 16},
  strip: {columnGap: 10, paddingHorizontal: 16},
  banner: {aspectRatio: 654 / 114, maxHeight: 64, borderRadius: 14},
  foot: {flexGrow: 1, alignItems: 'center', justifyContent: 'flex-end', rowGap: 4, paddingHorizontal: 48},
  centred: {textAlign: 'center'},
})
