/*
 * Shows the promotions in two columns and opens the detail page on a tap. The list comes from
 * `orderHomePromotions`, not from the result of the refresh, so known promotions can be drawn
 * whatever state the refresh is in. When there are none, `Loaded` gets the whole content;
 * otherwise `Outdated` stands above the grid.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {useLoadable} from '@/design/loading/useLoadable'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {openRoute} from '@/design/navigation'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PromotionImage} from '@/design/purchases/PromotionCard'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {orderHomePromotions} from '@/features/home'
import {refreshCampaigns} from '@/session/refreshCampaigns'

/**
 * Defined outside the component, so that `useLoadable` gets the same function on every render.
 */
const refreshPromotions = () => refreshCampaigns('promociones')

const failed =
  '😕 Lo sentimos ha ocurrido un error obteniendo los datos de tus promociones, por favor revisa tu conexión'

export const PromotionsListScreen = observer(function PromotionsListScreen() {
  // The empty dependency list ties the message to opening the page, not to later redraws.
  useEffect(() => triggerInAppMessage('visualizacion_promociones'), [])
  const campaigns = useLoadable(refreshPromotions)
  const promotions = orderHomePromotions()
  // Must stay above the return for an empty list: React needs the same hooks on every render, and
  // the list may fill while the page is open.
  const {drawn, follow} = useGrowingList()
  if (!promotions.length) {
    return (
      <Screen title="Promociones" contentStyle={styles.nothing}>
        <Loaded of={campaigns} text={failed}>
          {() => (
            <>
              <Picture name="lib/assets/no_promotion_placeholder.png" width="70%" />
              <Text style={bodyTextStyle16(kitGreyText)}>Por ahora no hay promociones</Text>
            </>
          )}
        </Loaded>
      </Screen>
    )
  }
  return (
    <Screen
      title="Promociones"
      margin={16}
      contentStyle={styles.page}
      onScroll={event => follow(event, promotions.length)}
    >
      <Outdated of={campaigns} text={failed} />
      <View style={styles.grid}>
        {promotions.slice(0, drawn).map(promotion => (
          <View key={promotion.IdPromocion} style={styles.tile}>
            <Tap
              onPress={() => openRoute('/promotion_detail', {promotion})}
              label={promotion.TituloPromocion}
              style={styles.card}
            >
              <PromotionImage promotion={promotion} />
            </Tap>
          </View>
        ))}
      </View>
    </Screen>
  )
})

/**
 * Each tile has half of this as padding, so two neighbours are 9 apart. The grid's negative margin
 * of 4.5 cancels the padding at its outer edges. A `columnGap` would not do: two tiles of 50% plus
 * a gap exceed the row and would wrap.
 */
const gap = 9

const styles = StyleSheet.create({
  nothing: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  page: {paddingTop: 16, rowGap: 8},
  grid: {flexDirection: 'row', flexWrap: 'wrap', margin: -gap / 2},
  tile: {width: '50%', aspectRatio: 0.75, padding: gap / 2},
  card: {flex: 1},
})
