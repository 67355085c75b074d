/*
 * Shows the details of a banner in a sheet: a large picture, texts and up to two buttons. Both
 * buttons close the sheet first and then act on the `accion` in their data, a deep link going
 * through the app's own links and a plain address through `launchURL`. `onClose` belongs to the
 * caller, which also has to remove the sheet when it is dismissed in other ways.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14, scaledDimension, titleTextStyle16} from '@/design/text'
import {launchURL} from '@/platform/launchURL'
import {redirectDynamicLink} from '@/session/links'
import type {Banner, BannerHalfModal} from '@/session/userData'
import {logHalfModalConversion} from './bannerEvents'

type HalfModalBannerSheetProps = {banner: Banner; content: BannerHalfModal; onClose: () => void}

export function HalfModalBannerSheet({banner, content, onClose}: HalfModalBannerSheetProps) {
  // Either button may be absent from the content. It is then not drawn, and the handlers use `?.`
  // because they are created all the same.
  const {botonCallToActionPrimario: main, botonCallToActionSecundario: other} = content
  // At most one of the two conditions holds. The link is not awaited, so the conversion is logged
  // without waiting for the page to open.
  const followMain = () => {
    onClose()
    if (main?.accion === 'deeplink') void redirectDynamicLink(main.url)
    if (main?.accion === 'url') void launchURL(main.url)
    logHalfModalConversion(banner)
  }
  // Handles deep links only: with another `accion` this button just closes the sheet, and no
  // conversion is logged.
  const followOther = () => {
    onClose()
    if (other?.accion !== 'deeplink') return
    void redirectDynamicLink(other.url)
    logHalfModalConversion(banner)
  }
  return (
    <Sheet onClose={onClose} radius={24} dim={0.7}>
      <NetworkImage
        url={content.codigoImagenGrande}
        placeholder="lib/assets/HalfModal_transparentes.png"
        loading={imageGround}
        style={styles.image}
      />
      <CloseControl onPress={onClose} on="picture" place={{top: 12, right: 12}} />
      <View style={styles.texts}>
        {scaledDimension(0.8)}
        <Heading size={24}>{content.titulo}</Heading>
        {scaledDimension(0.4)}
        <Text style={titleTextStyle16(kitNavyText)}>{content.descripcion}</Text>
        {scaledDimension(0.3)}
        <Text style={bodyTextStyle14(kitGreyText)}>{content.descripcionLarga}</Text>
        {scaledDimension(1.2)}
        {other && (
          <>
            <OrvelButton label={other.textoBoton} style={OrvelButtonStyle.outlined} wide onPressed={followOther} />
            {scaledDimension(0.4)}
          </>
        )}
        {main && <OrvelButton label={main.textoBoton} wide onPressed={followMain} />}
        {scaledDimension(0.8)}
      </View>
    </Sheet>
  )
}

/**
 * The ratio reserves the height before the picture has loaded, so the texts below do not move: 375
 * wide gives 176 high.
 */
const styles = StyleSheet.create({
  image: {width: '100%', aspectRatio: 375 / 176},
  texts: {paddingHorizontal: 16},
})
