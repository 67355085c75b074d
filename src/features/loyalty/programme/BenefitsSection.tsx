/*
 * Shows the current user's banners placed at 'BRIO' in a carousel, or one placeholder picture when
 * there are none. A tap passes the banner to `openBenefit`, which logs the click and then opens a
 * sheet or follows a deep link, depending on `tipo`. The sheet logs its own view, and its buttons
 * close it before they follow their action.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {ImageTitle} from '@/design/ImageTitle'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14, titleTextStyle16} from '@/design/text'
import {tagFunnel} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {userDataState} from '@/session/appState'
import {redirectDynamicLink} from '@/session/links'
import type {Banner, BannerHalfModal} from '@/session/userData'
import type {AnyText} from '@/values/records'
import {logBrioCardClick} from '../brioEvents'
import {PaddedLoadingSpinner} from './brioImages'

/** The banners of the Brio programme. */
export const BenefitsSection = observer(function BenefitsSection() {
  // This one filtered array gives the count, the pages and the tap targets, so an index from the
  // carousel means the same banner in each of them.
  const banners = userDataState.current.informacionBannerVigente.filter(({ubicacion}) => ubicacion === 'BRIO')
  // A single banner stays still. From two on, the carousel loops and moves on every 4 seconds.
  const isCircle = banners.length > 1
  return (
    <View>
      <Heading size={14} style={styles.title}>
        Beneficios
      </Heading>
      <View style={styles.frame}>
        {banners.length ? (
          <BannerCarousel
            itemCount={banners.length}
            itemBuilder={index => <BenefitBanner banner={banners[index]!} />}
            infinite={isCircle}
            autoPlay={isCircle}
            autoPlayIntervalMs={4000}
            transitionMs={1200}
            onItemTap={index => openBenefit(banners[index]!)}
          />
        ) : (
          <BenefitImage />
        )}
      </View>
    </View>
  )
})

/**
 * Without a `halfmodal` the caption is empty and the label falls back to the banner's `id`.
 */
const BenefitBanner = ({banner: {id, codigoImagen, halfmodal}}: {banner: Banner}) => (
  <BenefitImage
    url={codigoImagen}
    caption={<ImageTitle text={halfmodal?.titulo ?? ''} />}
    label={halfmodal?.titulo ?? id}
  />
)

/** A banner's picture. Without a URL, it is the placeholder for users without banners. */
const BenefitImage = ({url = '', ...words}: {url?: AnyText; caption?: ReactNode; label?: AnyText}) => (
  <View style={styles.page}>
    <NetworkImage
      url={url}
      placeholder="lib/assets/Banner_transparentes.png"
      loading={imageGround}
      {...words}
      style={styles.image}
    />
  </View>
)

/**
 * The click is logged for a banner of whatever `tipo`, even when nothing opens. A banner from this
 * section logs `brio_card_beneficios_BRIO`.
 */
function openBenefit({ubicacion, tipo, halfmodal, url}: Banner) {
  logBrioCardClick(`brio_card_beneficios_${ubicacion}`)
  if (tipo === 'HALFMODAL' && halfmodal) {
    // The sheet's `onClose` is the `answer` callback, so closing the sheet is what settles the
    // question. Its result is not used.
    ask(answer => <BenefitSheet place={ubicacion} content={halfmodal} onClose={answer} />, 'sheet')
  }
  if (tipo === 'DEEPLINK' && url) void redirectDynamicLink(url)
}

/**
 * `place` serves only to name the sheet in analytics; the texts, picture and buttons come from
 * `content`.
 */
function BenefitSheet({place, content, onClose}: {place: string; content: BannerHalfModal; onClose: () => void}) {
  const {botonCallToActionPrimario: main, botonCallToActionSecundario: other} = content
  const component = {componenteUi_nombre: `brio_modal_beneficios_${place}`}
  // The name is built again here so that the effect depends on the string `place` alone.
  // `component` is a new object on each render, and as a dependency it would log a view each time.
  useEffect(
    () => tagFunnel('modal_informacion_ver', 'brio', {id: 47, componenteUi_nombre: `brio_modal_beneficios_${place}`}),
    [place],
  )
  // Takes a button's data and returns its press handler, so both buttons share one path.
  const follow =
    ({accion, url}: NonNullable<typeof main>) =>
    () => {
      // The sheet is closed first so that it is not left over the page that the link opens.
      onClose()
      tagFunnel('modal_informacion_clic', 'brio', {id: 48, ...component})
      // An `accion` other than 'url' or 'deeplink' closes the sheet and logs the click, nothing
      // more.
      if (accion === 'url') return launchURL(url, 'externalApplication')
      return accion === 'deeplink' ? redirectDynamicLink(url) : undefined
    }
  // The two buttons have different conditions: the secondary one shows whenever it is present, the
  // primary one only if its `mostrar` is '1'.
  return (
    <Sheet onClose={onClose} radius={24} dim={0.75}>
      <View>
        <NetworkImage
          url={content.codigoImagenGrande}
          placeholder="lib/assets/img_fullscreen_placeholder.png"
          loading={<PaddedLoadingSpinner />}
          style={styles.large}
        />
        <View style={styles.tag}>
          <Picture name="icon_brio_tag.svg" width={40} height={40} />
        </View>
        <CloseControl onPress={onClose} on="picture" place={{top: 20, right: 24}} />
      </View>
      <View style={styles.texts}>
        <Heading size={24}>{content.titulo}</Heading>
        <Text style={[titleTextStyle16(kitNavyText), styles.subtitle]}>{content.descripcion}</Text>
        <Text style={bodyTextStyle14(kitGreyText)}>{content.descripcionLarga}</Text>
        <View style={styles.buttons}>
          {other && (
            <OrvelButton label={other.textoBoton} wide style={OrvelButtonStyle.outlined} onPressed={follow(other)} />
          )}
          {main?.mostrar === '1' && (
            <OrvelButton label={main.textoBoton} wide style={OrvelButtonStyle.highlight} onPressed={follow(main)} />
          )}
        </View>
      </View>
    </Sheet>
  )
}

/**
 * The ratio of `frame` covers the side padding of `page` too: a frame 375 wide is about 127 high
 * and holds a picture 343 wide.
 */
const styles = StyleSheet.create({
  title: {marginHorizontal: 16, marginBottom: 12},
  frame: {width: '100%', aspectRatio: 343 / 116},
  page: {flexGrow: 1, paddingHorizontal: 16},
  image: {flexGrow: 1, borderRadius: 12, overflow: 'hidden'},
  large: {width: '100%', aspectRatio: 375 / 200},
  tag: {position: 'absolute', left: 24, bottom: 12},
  texts: {padding: 24, rowGap: 8},
  subtitle: {marginTop: 8},
  buttons: {marginTop: 32, rowGap: 12},
})
