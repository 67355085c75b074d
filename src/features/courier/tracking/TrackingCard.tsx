/*
 * Draws one shipment as a card that can be tapped, with an icon and its badges on one side and the
 * texts on the other. It holds no state: what is shown follows from the shipment, cardStatus
 * supplies the status text and colour, and the caller decides what a tap does.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {kitBannerBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {titleCase} from '@/values/words'
import {frames} from '../frames'
import {awaitsPayment, cardStatus, type TrackedShipment} from './trackedShipment'

/** A shipment in a list. */
export function TrackingCard({shipment, onPress}: {shipment: TrackedShipment; onPress: () => unknown}) {
  const {alias, orderId, destination} = shipment
  const status = cardStatus(shipment)
  // An empty alias or status is left out altogether, so it takes no row gap. The `!!` matters,
  // because React Native does not accept a bare empty string inside a View.
  return (
    <Tap onPress={onPress} reach={0} style={frames.card}>
      <TrackingCardIcon shipment={shipment} />
      <View style={styles.texts}>
        {!!alias && (
          <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
            {alias}
          </Text>
        )}
        <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
          {`Nº ${orderId}`}
        </Text>
        <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
          {destination}
        </Text>
        {!!status.text && <Badge text={titleCase(status.text)} color={status.color} />}
      </View>
    </Tap>
  )
}

/**
 * The badges sit at opposite corners, so a favourite that awaits payment can show both. The
 * warning needs showPayment as well as awaitsPayment.
 */
function TrackingCardIcon({shipment}: {shipment: TrackedShipment}) {
  const {delivered, showPayment, isFavorite} = shipment
  return (
    <View style={styles.icon}>
      <Picture name={delivered ? 'icon_entregado.svg' : 'icon_order_list.svg'} size={28} />
      {showPayment && awaitsPayment(shipment) && (
        <View style={[styles.badge, styles.upper]}>
          <Picture name="icon_circle_warning.svg" size={14} />
        </View>
      )}
      {isFavorite && (
        <View style={[styles.badge, styles.lower]}>
          <Picture name="star_favorite.svg" size={14} />
        </View>
      )}
    </View>
  )
}

/**
 * The icon box is 28 + 2 × 12 = 52 wide and a badge 14 + 2 × 2 = 18, so a radius of 10 makes the
 * badge round. The offset of -5 lets it stick out over the edge.
 */
const styles = StyleSheet.create({
  icon: {padding: 12, borderRadius: 12, backgroundColor: kitBannerBlue},
  badge: {position: 'absolute', right: -5, padding: 2, borderRadius: 10, backgroundColor: kitWhite},
  upper: {top: -5},
  lower: {bottom: -5},
  texts: {flex: 1, rowGap: 4, alignItems: 'flex-start'},
})
