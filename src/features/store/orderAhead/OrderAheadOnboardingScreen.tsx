/*
 * Shows a carousel of two pages with a button below it that leads on and, on the last page,
 * finishes. The carousel reports its page through `onPageChanged` into `index`, and the labels,
 * the skip control and the meaning of closing derive from that. The buttons never set `index`
 * themselves: they move the carousel through its controller. What comes after the introduction is
 * left to `onFinish`.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {CarouselController} from '@/design/lists/CarouselController'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {accentTextStyle, bodyTextStyle16} from '@/design/text'
import {PageScroll} from '@/design/lists/PageScroll'
import {firebaseGenericTag, tagFunnel} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'

/**
 * The length of this list decides which page is the last, so another entry needs no change in the
 * logic.
 */
const pages = [
  {
    picture: 'tindra_cta_onboarding_step_one.svg',
    title: 'Adelanta tu pedido y ahorra\ntiempo en la fila',
    text: 'Elige tu tienda de retiro y tus productos de\nnuestro catálogo.',
  },
  {
    picture: 'tindra_cta_onboarding_step_two.svg',
    title: 'Disfruta de beneficios\nexclusivos para ti',
    text: 'Entérate de las promociones Brio y cupones\nque tienes disponibles.',
  },
]

/**
 * Stands outside the component so that the carousel gets the same object on every render.
 */
const indicator = {padding: 12}

const logLeaving = (event: string) =>
  tagFunnel(event, 'tinCliUbi', {componenteUi_nombre: 'tinCliUbi_onbAdelantaCompra'})

/** Explains ordering ahead, before its first use. */
export function OrderAheadOnboardingScreen({onFinish}: {onFinish: () => unknown}) {
  const [index, setIndex] = useState(0)
  // The initial state is a function, so one controller is built and kept while the screen is
  // mounted. The carousel and the buttons must share it.
  const [carousel] = useState(() => new CarouselController())
  const {width, height} = useScreenSize()
  // With two pages, index 0 gives "Siguiente" and "Saltar", and index 1 gives "Comenzar" without
  // "Saltar".
  const isLast = index === pages.length - 1
  useContentName(String(index))
  useEffect(() => triggerInAppMessage('home_escanear'))

  // Serves the close control and the `onBack` of the screen alike: from the second page it goes
  // back to the first, and from the first it leaves. It does not call `onFinish`.
  const close = () => (index > 0 ? carousel.previousPage() : closeRoute())
  const skip = () => {
    logLeaving('onboarding_saltar')
    return onFinish()
  }
  // On the last page `onFinish` starts first and is not awaited, so the event of leaving does not
  // wait for it. On an earlier page the order is reversed: the event follows once the carousel's
  // move has resolved.
  const goOn = async () => {
    if (isLast) {
      void onFinish()
      return logLeaving('onboarding_finalizar')
    }
    await carousel.nextPage()
    firebaseGenericTag('tindra_sg_onboarding_siguiente', {id_equipo: getDeviceId()})
  }

  return (
    <Screen
      hasBack={false}
      onBack={close}
      scrolls={false}
      margin={width * 0.064}
      bottom={
        <View style={styles.bottom}>
          <OrvelButton label={isLast ? 'Comenzar' : 'Siguiente'} height={50} width={Infinity} onPressed={goOn} />
        </View>
      }
    >
      <View style={styles.bar}>
        <CloseControl onPress={close} />
        {!isLast && (
          <Tap onPress={skip} reach={12}>
            <Text style={accentTextStyle()}>Saltar</Text>
          </Tap>
        )}
      </View>
      <View style={{height: height * 0.62}}>
        <BannerCarousel
          itemCount={pages.length}
          itemBuilder={page => <Page {...pages[page]!} />}
          controller={carousel}
          onPageChanged={setIndex}
          indicator={indicator}
          indicatorBelow
        />
      </View>
    </Screen>
  )
}

/**
 * Scrolls by itself, because the screen does not and the carousel has a fixed share of the height:
 * on a screen 800 high, a page gets 496.
 */
function Page({picture, title, text}: (typeof pages)[number]) {
  return (
    <PageScroll contentContainerStyle={styles.page}>
      <Picture name={picture} width="80%" />
      <Heading size={24} style={styles.centred}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>
    </PageScroll>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 56},
  page: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  bottom: {marginBottom: 16},
})
