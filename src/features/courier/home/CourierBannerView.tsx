/*
 * Shows the first loaded banner meant for a page and, if it has a link, a sheet that tells more
 * about it. The banners come from the shared store behind courierBanners(), which CourierScreen
 * loads, so the view stays empty until a load brings a match and then renders by itself. A tap
 * goes to the parent first and then opens the sheet, whose button leads on to openBannerLink.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View, type StyleProp, type ViewStyle} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {ImageTitle} from '@/design/ImageTitle'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, titleTextStyle16} from '@/design/text'
import type {CrossSellBannerType} from '@/values/enumerations'
import {courierBanners, openBannerLink, type CourierBanner} from './CourierBanners'

type CourierBannerViewProps = {
  place: CrossSellBannerType
  onPress?: (title: string) => unknown
  style?: StyleProp<ViewStyle>
}

/** The first banner that is meant for this page, if there is one. */
export const CourierBannerView = observer(function CourierBannerView({place, onPress, style}: CourierBannerViewProps) {
  const banner = courierBanners().firstAt(place)
  if (!banner) return null
  const open = () => {
    onPress?.(banner.titulo_modal)
    // The tap is reported either way, but without tiene_deeplink nothing opens. The sheet gets
    // close as its onClose, shared by the cross and the button.
    if (banner.tiene_deeplink) ask(close => <CourierBannerSheet banner={banner} onClose={close} />, 'sheet')
  }
  return (
    <Tap onPress={open} label={banner.titulo_modal || 'Promoción'} reach={0} style={style}>
      <NetworkImage
        url={banner.url_imagen_banner}
        loading={imageGround}
        caption={<ImageTitle text={banner.titulo_modal} />}
        style={styles.banner}
      />
    </Tap>
  )
})

function CourierBannerSheet({banner, onClose}: {banner: CourierBanner; onClose: () => void}) {
  const follow = () => {
    // Closing comes first, so that the sheet does not stay open over the page or behind the app
    // that the link leads to.
    onClose()
    return openBannerLink(banner)
  }
  return (
    <Sheet onClose={onClose} radius={24} label={banner.titulo_modal}>
      <NetworkImage url={banner.url_imagen_modal} loading={imageGround} style={styles.picture} />
      <CloseControl onPress={onClose} on="picture" place={{top: 20, right: 24}} />
      <View style={styles.content}>
        <Heading size={24}>{banner.titulo_modal}</Heading>
        <Text style={[titleTextStyle16(kitNavyText), styles.subtitle]}>{banner.subtitulo_modal}</Text>
        <Text style={[bodyTextStyle16(kitGreyText), styles.body]}>{banner.cuerpo_modal}</Text>
        <OrvelButton label={banner.texto_boton} wide onPressed={follow} />
      </View>
    </Sheet>
  )
}

/**
 * The banner's height follows its width: 327 wide gives 57 high, 654 wide gives 114.
 */
const styles = StyleSheet.create({
  banner: {aspectRatio: 327 / 57, borderRadius: 8},
  picture: {height: 175},
  content: {paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32},
  subtitle: {marginTop: 24, marginBottom: 8},
  body: {marginBottom: 40},
})
