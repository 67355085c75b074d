/*
 * Draws a remotely configured banner for one place and one kind of card, or nothing at all. The
 * slot picks the banner from the remote settings, and the banner becomes a link only if it has an
 * address to open.
 */
import {StyleSheet, Text, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {kitBlue, kitWhite} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12} from '@/design/text'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {launchURL} from '@/platform/launchURL'
import {orvelPayRemoteSettings, type CardBanner} from '@/session/remoteSettings'
import {logCardTap} from '../cardEvents'
import type {CardKind} from '../cardRecords'

/** The back office can place one banner above the card and one below. */
export function CardBannerSlot({place, kind}: {place: 'above' | 'bottom'; kind: CardKind}) {
  // The first match decides. If it is not visible the slot stays empty, even when a later entry
  // for the same place and kind is visible.
  const banner = orvelPayRemoteSettings.cardBanners.find(known => known.place === place && known.cardType === kind)
  return banner?.visible ? <CardPromoBanner banner={banner} /> : null
}

function CardPromoBanner({banner: {image, text, url}}: {banner: CardBanner}) {
  const open = () => {
    logCardTap('oPayTarDig_card_clic_valor')
    return launchURL(url, 'externalApplication')
  }
  // The picture comes first so that the text is painted over it. While it loads, the empty View
  // lets the blue background show through.
  const content = (
    <>
      <View style={StyleSheet.absoluteFill}>
        <NetworkImage
          url={`${moduleEndpoints().wallet.resourcesUrl}orvel_pay/${image}`}
          loading={<View />}
          placeholder="default_hand_banner_logo.svg"
          style={StyleSheet.absoluteFill}
        />
      </View>
      <Text numberOfLines={4} style={[captionTextStyle12(kitWhite), styles.text]}>
        {text}
      </Text>
    </>
  )
  // Without a URL the banner is a plain View, with neither a press handler nor the link role.
  if (!url) return <View style={styles.banner}>{content}</View>
  return (
    <Tap onPress={open} role="link" reach={0} style={styles.banner}>
      {content}
    </Tap>
  )
}

const styles = StyleSheet.create({
  banner: {
    height: 54,
    justifyContent: 'center',
    paddingHorizontal: 15,
    borderRadius: 13,
    overflow: 'hidden',
    backgroundColor: kitBlue,
  },
  text: {maxWidth: '75%'},
})
