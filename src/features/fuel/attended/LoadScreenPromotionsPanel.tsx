import {observer} from 'mobx-react-lite'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {CardRow} from '@/design/lists/CardRow'
import {NetworkImage} from '@/design/NetworkImage'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {usePanelList} from '@/design/panels/SlidingPanel'
import {PromotionImage} from '@/design/purchases/PromotionCard'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, titleTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import type {Promotion} from '@/session/userData'
import {validityText} from '@/values/dates'
import {orderHomePromotions} from '@/features/home'
import type {PumpVisit} from '../pump/PumpVisit'
import {GiftCouponCard} from './GiftCouponCard'

type LoadScreenPromotionsPanelProps = {
  visit: PumpVisit
  /** The promotion whose details are shown. */
  promotion: Promotion | undefined
  onPromotion: (promotion?: Promotion) => void
}

/** The gift coupon and promotions, shown while the tank fills. */
export const LoadScreenPromotionsPanel = observer(function LoadScreenPromotionsPanel({
  visit,
  promotion,
  onPromotion,
}: LoadScreenPromotionsPanelProps) {
  // The details take the list's place, and both begin at their top.
  const scrolling = usePanelList(String(promotion?.IdPromocion))
  const {width} = useScreenSize()
  const promotions = orderHomePromotions()
  const open = (chosen: Promotion) => {
    AmplitudService.logEvent('seleccionPromoNumerales', {nombre_promo: chosen.TituloPromocion})
    onPromotion(chosen)
  }
  const height = (width - 30) * 0.4 * (4 / 3)
  return (
    <ScrollView {...scrolling}>
      {promotion && <PromotionDetail promotion={promotion} onClose={() => onPromotion()} />}
      {/* Stays mounted, so that the user finds the row of promotions where they left it. */}
      <View style={promotion ? styles.hidden : styles.list}>
        <GiftCouponCard visit={visit} />
        {promotions.length > 0 && (
          <View style={styles.promotions}>
            <Heading size={16} style={styles.inset}>
              Promos recomendadas para ti
            </Heading>
            <CardRow contentContainerStyle={styles.row}>
              {promotions.map(one => (
                <Tap
                  key={one.IdPromocion}
                  onPress={() => open(one)}
                  label={one.TituloPromocion}
                  style={{width: height * 0.75, height}}
                >
                  <PromotionImage promotion={one} />
                </Tap>
              ))}
            </CardRow>
          </View>
        )}
      </View>
    </ScrollView>
  )
})

function PromotionDetail({promotion, onClose}: {promotion: Promotion; onClose: () => void}) {
  const {codigoEmpresa_validacion: companies} = promotion
  return (
    <View style={styles.detail}>
      <NetworkImage
        url={promotion.CodigoImagenGrande}
        placeholder="lib/assets/img_fullscreen_placeholder.png"
        style={styles.image}
      />
      <CloseControl onPress={onClose} on="picture" place={{top: 8, right: 8}} />
      <View style={styles.texts}>
        {companies.length === 2 && <Picture name={`lib/assets/cupon_${companies[0]!.toLowerCase()}.png`} height={28} />}
        <Heading size={24}>{promotion.TituloPromocion}</Heading>
        <Text style={titleTextStyle16(kitNavyText)}>{promotion.DescripcionPromocion}</Text>
        <Text style={bodyTextStyle14(kitGreyText)}>{promotion.DescripcionPromocionLarga}</Text>
        <Text style={buildTextStyle({color: kitGreyText, size: 10})}>
          {validityText('Promoción válida', promotion.FechaCreacion, promotion.FechaExpiracion)}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  hidden: {display: 'none'},
  list: {paddingTop: 4, paddingBottom: 32, rowGap: 24},
  inset: {paddingHorizontal: 16},
  promotions: {rowGap: 12},
  row: {paddingHorizontal: 16, columnGap: 10},
  detail: {paddingBottom: 32},
  image: {height: 178},
  texts: {padding: 16, rowGap: 10, alignItems: 'flex-start'},
})
