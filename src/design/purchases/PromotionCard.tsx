import {StyleSheet, Text} from 'react-native'
import {AmplitudService} from '../../platform/analytics'
import {imageGround, NetworkImage} from '../NetworkImage'
import {kitNavyText} from '../palette'
import {Tap} from '../Tap'
import {mediumTextStyle} from '../text'

type Promotion = {CodigoImagen: string; TituloPromocion: string}

type PromotionCardProps = {
  promotion: Promotion
  /** Opens the promotion. */
  onOpen: () => void
}

export function PromotionCard({promotion, onOpen}: PromotionCardProps) {
  const press = () => {
    onOpen()
    void AmplitudService.logEvent('seleccionPromocionesApp', {nombre_dummy: promotion.TituloPromocion})
  }
  return (
    <Tap onPress={press} label={promotion.TituloPromocion} style={styles.card}>
      <PromotionImage promotion={promotion} />
    </Tap>
  )
}

/** Its picture says what it is about; where that does not come, its title does. */
export function PromotionImage({promotion: {CodigoImagen, TituloPromocion}}: {promotion: Promotion}) {
  return (
    <NetworkImage
      url={CodigoImagen}
      placeholder="lib/assets/promotion_placeholder.png"
      loading={imageGround}
      caption={
        <Text numberOfLines={3} style={[mediumTextStyle(kitNavyText), styles.title]}>
          {TituloPromocion}
        </Text>
      }
      style={styles.image}
    />
  )
}

const styles = StyleSheet.create({
  card: {flex: 1, paddingLeft: 10},
  image: {flex: 1, borderRadius: 10},
  title: {position: 'absolute', top: 12, left: 12, right: 12},
})
