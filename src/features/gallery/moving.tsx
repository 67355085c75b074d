/*
 * Supplies the section for things that move: carousels, loading placeholders, a scrolling list and
 * animations. One card builder provides the pages for both carousels and for the list, so these
 * differ only in their props. The first carousel runs by itself, and the second is moved from
 * outside by a button through a shared controller object.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {CarouselController} from '@/design/lists/CarouselController'
import {HistoryLoadingCard} from '@/design/lists/HistoryLoadingCard'
import {KitAnimation, ManualEntryAnimation, ScannerHelpAnimation} from '@/design/motion/KitAnimation'
import {LoadingBoxAnimation} from '@/design/motion/LoadingBoxAnimation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {ProgressMark} from '@/design/notices/ProgressMark'
import {ScrollIndexList} from '@/design/lists/ScrollIndexList'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {bodyTextStyle16} from '@/design/text'
import {nothing, type Exhibits} from './exhibits'

/**
 * Receives an index from 0 and shows it from 1, so index 0 reads Página 1.
 */
const card = (index: number) => (
  <View style={styles.card}>
    <Text style={bodyTextStyle16(kitNavyText)}>Página {index + 1}</Text>
  </View>
)

/**
 * Both carousels receive this same object, so a new padding applies to the two of them.
 */
const marks = {padding: 10}

/**
 * The gallery renders exhibits without props. HistoryLoadingCard and LoadingBoxAnimation can
 * therefore be listed directly, while a component that needs props has to be wrapped in a function
 * that supplies them.
 */
export const moving: Exhibits = {
  'BannerCarousel: sola y en círculo': () => (
    <BannerCarousel
      itemCount={3}
      itemBuilder={card}
      infinite
      autoPlay
      transitionMs={1200}
      indicator={marks}
      indicatorBelow
    />
  ),
  'BannerCarousel: con controlador': function Controlled() {
    // The initialiser function runs on the first render only and the setter is dropped, so
    // carousel and button keep sharing one controller. Constructing it in the body without state
    // would make a new one on each render.
    const [controller] = useState(() => new CarouselController())
    return (
      <View>
        <BannerCarousel
          itemCount={3}
          itemBuilder={card}
          viewportFraction={0.95}
          controller={controller}
          indicator={marks}
        />
        <OrvelButton size="small" label="Siguiente" onPressed={() => controller.nextPage()} />
      </View>
    )
  },
  ProgressMark: () => <ProgressMark />,
  ShimmerBox: () => <ShimmerBox width="100%" height={48} borderRadius={12} />,
  HistoryLoadingCard,
  LoadingBoxAnimation,
  // A card takes 98 of the 100 in height: 90 of its own plus a margin of 4 above and below.
  // Raising the card height means raising this frame too.
  ScrollIndexList: () => (
    <View style={{height: 100}}>
      <ScrollIndexList itemCount={8} itemBuilder={card} onIndexChanged={nothing} />
    </View>
  ),
  'OrvelLoader, KitAnimation': () => (
    <View style={styles.row}>
      <OrvelLoader size={64} />
      <OrvelLoader size={25} />
      <ScannerHelpAnimation />
      <ManualEntryAnimation />
      <KitAnimation name="lib/assets/anim/flow-1.json" width={120} height={84} />
    </View>
  ),
}

/**
 * Declared last, yet usable in card and the exhibits, because they read it while rendering, after
 * the module has loaded.
 */
const styles = StyleSheet.create({
  card: {
    height: 90,
    minWidth: 120,
    margin: 4,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: kitBannerBlue,
  },
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16},
})
