/*
 * Presents the app in a horizontal carousel that moves by swipe, button or timer. All three only
 * change the scroll position; the scroll event then sets `index`, from which the dots, the button,
 * the announcement and the next timer follow. Each change of page is logged once there too. The
 * last page has no timer, and its button leaves the intro instead of scrolling.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitOptionBorder} from '@/design/palette'
import {LiveRegion} from '@/design/notices/LiveRegion'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {accentTextStyle, bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {PageScroll} from '@/design/lists/PageScroll'
import {firebaseGenericTag} from '@/platform/analytics'
import {screenReader} from '@/platform/phone/screenReader'
import {introFunnel, introPages, type IntroPage} from './introPages'
import {leaveIntro} from './leaveIntro'

const advanceAfter = 5000

/** Three pages that present the app on its first start. */
export const IntroCarouselScreen = observer(function IntroCarouselScreen() {
  // `page` is taken from this same array because the rendering below compares page objects by
  // identity to find the one in front.
  const pages = introPages()
  const [index, setIndex] = useState(0)
  const carousel = useRef<ScrollView>(null)
  const {width} = useScreenSize()
  // The index is in range because `follow` is the only place that sets it, and it limits the value
  // first.
  const page = pages[index]!
  const isLast = index === pages.length - 1
  useContentName(page.screenClass)

  // The first page causes no change of index, so `follow` would not log it.
  useEffect(() => logPage(introPages()[0]!), [])
  // Each page gets a full delay of its own: a new index or width cancels the old timer, as does
  // leaving the screen. Otherwise a timer started before a swipe could scroll to a page the user
  // has already passed.
  useEffect(() => {
    if (isLast) return
    // The screen reader is looked up when the time is over, not when the timer starts. An unknown
    // state (`undefined`) lets the page advance.
    const advance = () => screenReader.isOn || carousel.current?.scrollTo({x: (index + 1) * width})
    const timer = setTimeout(advance, advanceAfter)
    return () => clearTimeout(timer)
  }, [index, isLast, width])

  // Finds the page nearest to the scroll position. With a width of 400, an offset of 610 gives
  // 1.525 and so page 2, and 590 gives 1.475 and so page 1. The limits absorb an offset beyond
  // either end, such as -300, which would give page -1.
  const follow = (x: number) => {
    const shown = Math.min(Math.max(Math.round(x / width), 0), pages.length - 1)
    // Scroll events arrive many times during one movement; only the one that crosses the middle
    // between two pages goes on, so each change is logged once.
    if (shown === index) return
    setIndex(shown)
    // The click carries the component of the page before the shown one: page 2 takes it from page
    // 1. Page 0 has none before it and uses its own.
    const {component} = pages[Math.max(shown - 1, 0)]!
    firebaseGenericTag('boton_clic', {funnel_nombre: introFunnel, componenteUi_nombre: component})
    logPage(pages[shown]!)
  }
  // Skipping and finishing share this guarded function, and `leaveIntro` receives the page on
  // which the user left.
  const leave = useBusyGuard(() => leaveIntro(page))
  // Leaves `index` alone: from page 0 at width 400 it scrolls to 400, and the scroll event then
  // makes that page 1.
  const goOn = () => (isLast ? leave() : carousel.current?.scrollTo({x: (index + 1) * width}))

  return (
    <Screen
      hasBack={false}
      scrolls={false}
      margin={0}
      bottom={
        <View style={styles.bottom}>
          <OrvelButton label={isLast ? 'Ingresar' : 'Siguiente'} wide onPressed={goOn} />
        </View>
      }
    >
      <ScrollView
        ref={carousel}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({nativeEvent}) => follow(nativeEvent.contentOffset.x)}
      >
        {pages.map(shown => (
          // Hides the other pages from screen readers. Browsers don't tell whether one is in use: there all pages stay
          // readable, because they advance by themselves.
          <View key={shown.screenClass} aria-hidden={screenReader.isOn && shown !== page}>
            <IntroPageView page={shown} width={width} />
          </View>
        ))}
      </ScrollView>
      <LiveRegion text={index ? `${page.title}. ${index + 1} de ${pages.length}` : ''} />
      <View style={styles.dots} aria-hidden>
        {pages.map(({screenClass}, dot) => (
          <View key={screenClass} style={[styles.dot, dot === index && styles.currentDot]} />
        ))}
      </View>
      {!isLast && (
        <Tap onPress={leave} style={styles.skip}>
          <Text style={accentTextStyle()}>Saltar</Text>
        </Tap>
      )}
    </Screen>
  )
})

function logPage({screenName, screenClass}: IntroPage) {
  firebaseGenericTag('screen_view', {screen_name: screenName, screen_class: screenClass})
}

/**
 * The page has to be exactly as wide as the screen, since offsets are converted to pages by
 * dividing by that width.
 */
function IntroPageView({page, width}: {page: IntroPage; width: number}) {
  // The picture is a square limited by both dimensions. A screen of 400 by 800 gives the smaller
  // of 304 and 320, so 304; one of 800 by 400 gives 160, which leaves height for the text.
  const side = Math.min(width - 96, useScreenSize().height * 0.4)
  return (
    <PageScroll style={{width}} contentContainerStyle={styles.page}>
      <Picture name={page.image} width={side} height={side} />
      <Heading size={24} style={styles.title}>
        {page.title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{page.text}</Text>
    </PageScroll>
  )
}

/**
 * `currentDot` overrides the width and colour of `dot`, so it has to come later in the style
 * array. `skip` is positioned outside the flow, so its removal on the last page shifts nothing.
 */
const styles = StyleSheet.create({
  page: {paddingHorizontal: 24, paddingTop: 56, alignItems: 'center'},
  title: {marginTop: 24, textAlign: 'center'},
  text: {marginTop: 12, textAlign: 'center'},
  dots: {flexDirection: 'row', justifyContent: 'center', columnGap: 8, paddingVertical: 12},
  dot: {width: 12, height: 4, borderRadius: 11, backgroundColor: kitOptionBorder},
  currentDot: {width: 40, backgroundColor: kitBlue},
  skip: {position: 'absolute', top: 8, right: 16, padding: 12},
  bottom: {paddingHorizontal: 24, paddingVertical: 16},
})
