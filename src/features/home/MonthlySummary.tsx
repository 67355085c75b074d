import {View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {scaledText} from '@/design/screen'
import {SummaryCardView, type SummaryCard} from '@/design/purchases/SummaryCard'

/** What the user has spent this month by kind of business. Shown when there are no banners. */
export function MonthlySummary({cards}: {cards: SummaryCard[]}) {
  return (
    <View style={{height: scaledText(160)}}>
      <BannerCarousel
        itemCount={cards.length}
        itemBuilder={index => <SummaryCardView card={cards[index]!} />}
        viewportFraction={0.95}
        infinite={cards.length > 1}
        autoPlay={cards.length > 1}
        autoPlayIntervalMs={3000}
        onItemTap={() => openRoute('/transaction_history')}
        indicator={{}}
        indicatorBelow
      />
    </View>
  )
}
