import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Loaded} from '@/design/loading/Loaded'
import {openRoute} from '@/design/navigation'
import {Nothing} from '@/design/notices/Nothing'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import type {StorePromotion} from '../storeApi'
import {useStore} from '../useStore'
import {StorePromotionImage} from './PromotionsSection'

export const StorePromotionsScreen = observer(function StorePromotionsScreen() {
  const {campaigns} = useStore()
  const {drawn, follow} = useGrowingList()
  return (
    <Screen
      title="Promociones"
      onScroll={event => follow(event, campaigns.value?.promocionesValidasTienda.length ?? 0)}
      contentStyle={styles.page}
    >
      <Loaded of={campaigns} title="No pudimos cargar las promociones">
        {({promocionesValidasTienda: promotions}) =>
          promotions.length ? (
            <Promotions promotions={promotions.slice(0, drawn)} />
          ) : (
            <Nothing
              picture="lib/assets/no_promotion_placeholder.png"
              pictureSize={200}
              title="Por ahora no hay promociones"
            />
          )
        }
      </Loaded>
    </Screen>
  )
})

const Promotions = ({promotions}: {promotions: StorePromotion[]}) => (
  <>
    <Heading size={18}>¡Selecciona una promo y disfruta! 🔥</Heading>
    <View style={styles.grid}>
      {promotions.map(promotion => (
        <Tap
          key={promotion.codigoPromocion}
          onPress={() => openRoute('/tindra/promocion', {campaign: promotion, showsAction: true})}
          label={promotion.titulo}
          reach={0}
          style={styles.cell}
        >
          <StorePromotionImage promotion={promotion} />
        </Tap>
      ))}
    </View>
  </>
)

const styles = StyleSheet.create({
  page: {rowGap: 20},
  grid: {flexDirection: 'row', flexWrap: 'wrap', columnGap: '3%', rowGap: 10},
  cell: {width: '48.5%', aspectRatio: 158 / 211},
})
