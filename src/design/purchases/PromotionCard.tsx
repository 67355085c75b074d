import {StyleSheet} from 'react-native'
import {AmplitudService} from '@/platform/analytics'
import type {AnyText} from '@/values/records'
import {ImageTitle} from '../ImageTitle'
import {imageGround, NetworkImage} from '../NetworkImage'
import {Tap} from '../Tap'

type Promotion = {CodigoImagen: AnyText; TituloPromocion: string}

type PromotionCardProps = {
  promotion: Promotion
  onOpen: () => void
}

export function PromotionCard({promotion, onOpen}: PromotionCardProps) {
  const press = () => {
    onOpen()
    AmplitudService.logEvent('seleccionPromocionesApp', {nombre_dummy: promotion.TituloPromocion})
  }
  return (
    <Tap onPress={press} label={promotion.TituloPromocion} style={styles.card}>
      <PromotionImage promotion={promotion} />
    </Tap>
  )
}

export function PromotionImage({promotion: {CodigoImagen, TituloPromocion}}: {promotion: Promotion}) {
  return (
    <NetworkImage
      url={CodigoImagen}
      placeholder="lib/assets/promotion_placeholder.png"
      loading={imageGround}
      caption={<ImageTitle text={TituloPromocion} />}
      style={styles.image}
    />
  )
}

const styles = StyleSheet.create({
  card: {flex: 1, paddingLeft: 10},
  image: {flex: 1, borderRadius: 10},
})
