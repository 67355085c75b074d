/*
 * Lays out the scrolling page of home between header and bottom bar. The blocks come from
 * `arrangement.shown`, which changes only when the arrangement allows it, while the monthly
 * spending is read straight from the user data. Scrolling flows upwards through `onScrolled`, and
 * the last offset also tells GivingWay whether a status message that comes or goes is in sight.
 */
import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useAfterFirstRender} from '@/design/lists/useAfterFirstRender'
import {scaledDimension} from '@/design/text'
import {userDataState} from '@/session/appState'
import {refreshHome} from '@/session/home'
import {months} from '@/values/dates'
import {ActivitySection} from '@/features/loyalty'
import {HomeBannerCarousel} from './banners/HomeBannerCarousel'
import {GivingWay} from './GivingWay'
import type {HomeArrangement} from './HomeArrangement'
import {LauncherSection} from './launchers/LauncherSection'
import {MonthlySummary} from './MonthlySummary'
import {PromotionsStrip} from './PromotionsStrip'
import {StatusMessages, stripHeight} from './StatusMessages'
import {summaryCards} from './summaryTexts'

type HomeBodyProps = {
  arrangement: HomeArrangement
  /** Height in points that the header covers. `bottom` is that of the bottom bar. */
  top: number
  bottom: number
  /**
   * Gets `true` up to an offset of 4 points, so a tiny movement does not yet count as scrolling.
   */
  onScrolled: (isAtTop: boolean) => void
}

export const HomeBody = observer(function HomeBody(props: HomeBodyProps) {
  const {arrangement, top, bottom, onScrolled} = props
  const {messages, banners, cards, tiles, promotions} = arrangement.shown
  const {tarjetas, mesTarjetas} = userDataState.current
  // The `!` checks nothing at run time: `mesTarjetas` has to be a valid index of `months`.
  const spending = summaryCards(tarjetas, months[mesTarjetas]!)
  // A ref, because a state would render the whole page again on each scroll event. GivingWay reads
  // it only at the moment its height changes.
  const scrolled = useRef(0)
  const isAfterFirstRender = useAfterFirstRender()
  const refresh = async () => {
    await refreshHome()
    // The pull itself counts as a touch, so without this call new blocks would wait for the rest
    // period although the user has just asked for them.
    arrangement.settle()
  }
  return (
    <PullToRefresh
      onRefresh={refresh}
      offset={top}
      scrollEventThrottle={16}
      // Elements that get the keyboard focus are scrolled out from under header and bar.
      style={{scrollPaddingTop: top + 8, scrollPaddingBottom: bottom + 8} as object}
      onScroll={({nativeEvent}) => {
        scrolled.current = nativeEvent.contentOffset.y
        onScrolled(scrolled.current <= 4)
      }}
      contentContainerStyle={{paddingTop: top, paddingBottom: bottom}}
    >
      {messages.length > 0 && (
        <View style={styles.strip}>
          <StatusMessages messages={messages} />
        </View>
      )}
      <GivingWay height={messages.length > 0 ? stripHeight + stripGap : 0} isSeen={() => scrolled.current <= 0}>
        {scaledDimension(0.8)}
        {banners.length > 0 ? (
          <HomeBannerCarousel key={banners.length} banners={banners} />
        ) : (
          spending.length > 0 && <MonthlySummary cards={spending} />
        )}
        {scaledDimension(0.8)}
        <LauncherSection cards={cards} tiles={tiles} />
        <View style={{height: 5}} />
        {isAfterFirstRender && promotions.length > 0 && (
          <>
            {scaledDimension(0.4)}
            <PromotionsStrip promotions={promotions} />
          </>
        )}
        {scaledDimension(0.8)}
        {isAfterFirstRender && <ActivitySection title="Beneficios Brio" open={openBenefit} />}
        {scaledDimension(1)}
      </GivingWay>
    </PullToRefresh>
  )
})

const openBenefit = (way: 'missions' | 'catalogue' | 'coupons') =>
  ({
    missions: () => openRoute('/missions'),
    catalogue: () => openRoute('/catalog'),
    coupons: () => openRoute('/coupons'),
  })[way]()

/**
 * Used both as the margin of the strip and in the height given to GivingWay. With a strip of 90
 * points the content below moves by 98; if the two differed, the slide would start from the wrong
 * place.
 */
const stripGap = 8
const styles = StyleSheet.create({strip: {marginTop: stripGap}})
