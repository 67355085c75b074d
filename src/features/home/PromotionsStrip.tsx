/*
 * Shows the promotions of home as a row of cards, with a link to the full list above it. Only the
 * first `drawn` promotions are rendered. Scroll events are passed to `follow` together with the
 * total, and `useGrowingList` decides from them how many cards to draw, so a long list does not
 * cost its full rendering at the start.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {CardRow} from '@/design/lists/CardRow'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {kitBlack, kitBlue} from '@/design/palette'
import {PromotionCard} from '@/design/purchases/PromotionCard'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import type {Promotion} from '@/session/userData'
import {logLauncherSelection} from './launchers/launcherEvents'

export function PromotionsStrip({promotions}: {promotions: Promotion[]}) {
  const {width} = useScreenSize()
  const {drawn, follow} = useGrowingList()
  // On a screen 390 wide a card is 144 wide and, at a ratio of 3 to 4, 192 high. The width is
  // taken from the screen at each render, so the cards adapt when it changes.
  const cardWidth = (width - 30) * 0.4
  const seeAll = () => {
    openRoute('/promotions')
    logLauncherSelection('Ver Todos Promociones')
  }
  return (
    <View>
      <View style={styles.header}>
        <Heading size={14} weight={500} color={kitBlack}>
          Promociones y campañas
        </Heading>
        <Tap onPress={seeAll} label="Ver todos: promociones y campañas" reach={12}>
          <Text style={mediumTextStyle(kitBlue)}>Ver todos</Text>
        </Tap>
      </View>
      <CardRow
        onScroll={event => follow(event, promotions.length)}
        scrollEventThrottle={32}
        contentContainerStyle={styles.cards}
      >
        {promotions.slice(0, drawn).map(promotion => (
          <View key={promotion.IdPromocion} style={{width: cardWidth, height: (cardWidth * 4) / 3}}>
            <PromotionCard promotion={promotion} onOpen={() => openRoute('/promotion_detail', {promotion})} />
          </View>
        ))}
      </CardRow>
    </View>
  )
}

const styles = StyleSheet.create({
  header: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, marginBottom: 12},
  cards: {paddingLeft: 6, paddingRight: 16},
})
