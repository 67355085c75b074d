/*
 * Shows a promotion's image as a tappable card with the title as its label. With an empty
 * `CodigoImagen`, `NetworkImage` requests nothing and shows the placeholder.
 */
import {StyleSheet} from 'react-native'
import {AmplitudService} from '../platform/analytics'
import {NetworkImage} from './NetworkImage'
import {Tap} from './Tap'

type PromotionCardProps = {
  promotion: {CodigoImagen: string; TituloPromocion: string}
  /** Opens the promotion. */
  onOpen: () => void
}

export function PromotionCard({promotion, onOpen}: PromotionCardProps) {
  const press = () => {
    onOpen()
    // Not awaited, and sent after `onOpen`, so opening never waits for analytics.
    void AmplitudService.logEvent('seleccionPromocionesApp', {nombre_dummy: promotion.TituloPromocion})
  }
  return (
    <Tap onPress={press} label={promotion.TituloPromocion} style={styles.card}>
      <NetworkImage
        url={promotion.CodigoImagen}
        placeholder="lib/assets/promotion_placeholder.png"
        style={styles.image}
      />
    </Tap>
  )
}

/**
 * Both parts flex, so the height must come from the parent.
 */
const styles = StyleSheet.create({card: {flex: 1, paddingLeft: 10}, image: {flex: 1, borderRadius: 10}})
