/*
 * Shows one partner, picked from the `partners` table by the route's `kind`, with a tab for each
 * direction of exchange. The chosen index is the shared state: it picks the highlighted tab and
 * the label and action of the button at the bottom, while the carousel controller moves the pages
 * of steps. A tap on a tab sets the index and then moves the carousel, and a page change comes
 * back through `onPageChanged`, so both ways end in the same index.
 */
import {useContext, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {BackControl} from '@/design/controls/BackControl'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {CarouselController} from '@/design/lists/CarouselController'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Tabs} from '@/design/controls/Tabs'
import {textSize} from '@/design/paint'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12} from '@/design/text'
import {allianceImage, PaddedLoadingSpinner} from '../programme/brioImages'
import type {Alliances} from '@/values/enumerations'
import {partners} from './partners'

/** Instructions for exchanging points with a partner programme, in both directions. */
export function AllianceDetailScreen({route}: {route: {params: {kind: Alliances}}}) {
  const {title, detail} = partners[route.params.kind]
  // The context is null without a provider above, and both insets then count as 0.
  const {top = 0, bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const [index, setIndex] = useState(0)
  const tabs = detail.tabs()
  // The `!` holds because each partner has two tabs and the index starts at 0 and then comes from
  // a tab or page of this same list.
  const {buttonLabel, buttonAction} = tabs[index]!
  // The initializer function makes one controller for the life of the screen. A plain `new` here
  // would build another at each render.
  const [carousel] = useState(() => new CarouselController())
  const choose = (chosen: number) => {
    // A tap on the open tab must stop here, since the comparison below would take it for a step
    // back.
    if (chosen === index) return
    setIndex(chosen)
    // Moves by one page, which is enough for two tabs: from 0 to 1 goes forward, and from 1 to 0
    // goes back. A third tab would need a jump to the chosen page.
    void (chosen > index ? carousel.nextPage() : carousel.previousPage())
  }
  return (
    <View style={styles.screen}>
      <PageScroll contentContainerStyle={styles.page}>
        <NetworkImage
          url={allianceImage(detail.picture)}
          placeholder="lib/assets/img_fullscreen_placeholder.png"
          loading={<PaddedLoadingSpinner />}
          style={styles.image}
        />
        <View style={styles.texts}>
          <Heading size={32}>{title}</Heading>
          <Text style={bodyTextStyle16(kitNavyText)}>{detail.description}</Text>
        </View>
        <View style={styles.tabs}>
          <Tabs tabs={tabs.map(({label}, key) => ({key, label}))} chosen={index} onChoose={choose} />
        </View>
        <BannerCarousel
          controller={carousel}
          itemCount={tabs.length}
          itemBuilder={page => <Steps steps={tabs[page]!.steps} />}
          onPageChanged={setIndex}
        />
      </PageScroll>
      <View style={[styles.back, {top: top + 12}]}>
        <BackControl on="picture" />
      </View>
      <View style={[styles.bar, {paddingBottom: 16 + bottom}]}>
        <OrvelButton label={buttonLabel} wide onPressed={buttonAction} />
      </View>
    </View>
  )
}

const Steps = ({steps}: {steps: ReactNode[]}) => (
  <View style={styles.steps}>
    <Heading size={20}>Instrucciones de uso</Heading>
    {steps.map((step, place) => (
      <NumberedStepRow key={place} number={place + 1}>
        {step}
      </NumberedStepRow>
    ))}
  </View>
)

function NumberedStepRow({number, children}: {number: number; children: ReactNode}) {
  // The line height of the text starts from 20, the height of the disc, which keeps the first line
  // level with the number.
  return (
    <View style={styles.step}>
      <View style={styles.disc}>
        <Text style={captionTextStyle12(kitWhite)}>{number}</Text>
      </View>
      <Text style={[bodyTextStyle14(kitGreyText), styles.instruction, {lineHeight: textSize(20)}]}>{children}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  page: {flexGrow: 1, paddingBottom: 24},
  image: {width: '100%', aspectRatio: 9 / 4},
  texts: {paddingHorizontal: 24, paddingVertical: 32, rowGap: 16},
  tabs: {marginHorizontal: 24},
  steps: {paddingHorizontal: 24, paddingTop: 32, rowGap: 16},
  step: {flexDirection: 'row', columnGap: 19},
  disc: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: kitBlue,
  },
  instruction: {flex: 1},
  back: {position: 'absolute', left: 16},
  bar: {paddingHorizontal: 24, paddingTop: 16, borderTopWidth: 1, borderColor: kitCardBorder},
})
