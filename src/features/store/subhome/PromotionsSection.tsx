/*
 * Shows the promotions of the store in a carousel that begins with some cards and draws more as
 * the user scrolls. The campaigns come from the store's visit data: while the first load runs a
 * placeholder row is shown, and without promotions the section is left out. A tap is reported and
 * then opens the detail route with the whole promotion as parameter.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {ImageTitle} from '@/design/ImageTitle'
import {CardRow} from '@/design/lists/CardRow'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {SectionTitle} from '../catalogue/ProductRow'
import type {StorePromotion} from '../storeApi'
import {logComponent} from '../storeEvents'
import {useStore} from '../useStore'
import {openPromotions} from './LauncherSection'
import {LoadingRow} from './RecommendationsSection'

export const PromotionsSection = observer(function PromotionsSection() {
  const {value: campaigns, isLoading} = useStore().campaigns
  const {drawn, follow} = useGrowingList()
  // This effect must stay above the early returns, because React needs the same hooks in each
  // render. It reports again when campaigns becomes a new object, as after a reload.
  useEffect(() => {
    if (campaigns) logComponent('carga_componente_ok', 'tieTx', 'carrusel_promociones')
  }, [campaigns])
  // The value is tested before isLoading, so cards that are already loaded stay visible during a
  // reload instead of giving way to the placeholder.
  if (!campaigns) return isLoading ? <LoadingRow /> : null
  const {promocionesValidasTienda: promotions} = campaigns
  if (!promotions.length) return null
  const open = (promotion: StorePromotion) => {
    logComponent('card_clic', 'tieTx', 'card_promocionesDetalle', {
      promocion_id: promotion.codigoPromocion,
      promocion_nombre: promotion.titulo,
    })
    // showsAction true permits the button on the detail page, which still applies its own
    // conditions.
    openRoute('/tindra/promocion', {campaign: promotion, showsAction: true})
  }
  return (
    <View>
      <SectionTitle title="Promociones" link="Ver todas" onLink={openPromotions} />
      <CardRow
        onScroll={event => follow(event, promotions.length)}
        scrollEventThrottle={32}
        contentContainerStyle={styles.row}
      >
        {promotions.slice(0, drawn).map(promotion => (
          <PromotionTile key={promotion.codigoPromocion} promotion={promotion} onPress={() => open(promotion)} />
        ))}
      </CardRow>
    </View>
  )
})

/**
 * The height follows the screen and the width follows the height: on a screen of 390 the tile is
 * 193.44 high and 193.44 * 10 / 13 = 148.8 wide.
 */
function PromotionTile({promotion, onPress}: {promotion: StorePromotion; onPress: () => unknown}) {
  const {width} = useScreenSize()
  return (
    <Tap onPress={onPress} label={promotion.titulo} reach={0} style={{height: width * 0.496, aspectRatio: 10 / 13}}>
      <StorePromotionImage promotion={promotion} />
    </Tap>
  )
}

/**
 * The image has flex 1 and no size of its own, so whoever uses this must give it a parent with a
 * definite size, as PromotionTile does.
 */
export const StorePromotionImage = ({promotion}: {promotion: StorePromotion}) => (
  <NetworkImage
    url={promotion.codigoImagen}
    fit="contain"
    placeholder="lib/assets/promotion_placeholder.png"
    loading={imageGround}
    caption={<ImageTitle text={promotion.titulo} />}
    style={styles.image}
  />
)

const styles = StyleSheet.create({
  row: {paddingHorizontal: 24, columnGap: 12},
  image: {flex: 1, borderRadius: 10},
})
