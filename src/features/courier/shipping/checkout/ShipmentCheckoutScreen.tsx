/*
 * Shows the last step before a shipment is paid: destination, product, payment method, discount
 * code and totals. The checkout is taken from the shipment draft of the current flow, and the
 * sections below share that one object. A change in one section, such as a new payment method, can
 * therefore change the price in the totals and on the button. The page also tells the checkout
 * when the user leaves or returns.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {useReturn} from '@/design/loading/useLoadable'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {Tile} from '@/design/Tile'
import {captionTextStyle12, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {useNeeded} from '@/design/useNeeded'
import {rendered} from '@/values/records'
import {pesos, pesosOrDash} from '@/values/thousands'
import {useFlow} from '@/session/useFlow'
import {CheckoutHeading, CheckoutSummary} from '@/features/payments'
import {picturesOf, titleOf} from '../../points/nimboPoint'
import {formatDeptoLine, shipmentDraft, type Destination} from '../ShipmentDraft'
import {logCheckoutView} from '../../shippingEvents'
import {DiscountCode} from './DiscountCode'
import {PaymentSection} from './PaymentSection'
import {payShipment} from './payShipment'
import type {ShipmentCheckout} from './ShipmentCheckout'

export const ShipmentCheckoutScreen = observer(function ShipmentCheckoutScreen() {
  // The draft has no checkout until one is set, so the page is kept in a component of its own,
  // whose hooks can rely on a checkout.
  const {checkout} = useFlow(shipmentDraft)
  useNeeded(!!checkout)
  useEffect(logCheckoutView, [])
  return checkout ? <CheckoutPage checkout={checkout} /> : null
})

const CheckoutPage = observer(function CheckoutPage({checkout}: {checkout: ShipmentCheckout}) {
  // The effect does nothing at first and returns `leave` as its cleanup, which runs when the page
  // closes or gets another checkout. A price still on its way is then ignored, and `isPricing`
  // doesn't stay true. Both this and `freshen` are passed without their object, which works
  // because the checkout binds its methods.
  useEffect(() => checkout.leave, [checkout])
  useReturn(checkout.freshen)
  // Reading these during rendering makes the observer render again when they change. The draft
  // must already have a destination.
  const {quote, draft, canPay, isPricing, isPaidByReceiver} = checkout
  // These come from the last accepted quote, which stays during a new query. With 1000, 200 and
  // 800 the summary has three rows; while a price is requested, the discount row disappears, the
  // total has no amount and the button says just "Pagar". An empty `slaDate` becomes a dash.
  const {subtotal, discount, total, sizeLabel, slaDate} = quote
  return (
    <Screen
      title="Detalle de compra"
      background={kitSurfaceBlue}
      bottom={
        <OrvelButton
          label={isPaidByReceiver ? 'Confirmar envío' : isPricing ? 'Pagar' : `Pagar ${pesos(total)}`}
          wide
          onPressed={canPay ? () => payShipment(checkout) : undefined}
        />
      }
      contentStyle={styles.page}
    >
      <DestinationTile destination={draft.destination!} date={slaDate || '—'} />
      <View>
        <CheckoutHeading title="Tu producto" />
        <Tile
          picture="nimbo_bag_box_icon.svg"
          title="Envío Nimbo Express"
          text={`Bolsa ${rendered(sizeLabel)}`}
          end={<Text style={subtitleTextStyle({color: kitNavyText})}>{pesosOrDash(subtotal)}</Text>}
        />
      </View>
      <PaymentSection checkout={checkout} />
      <DiscountCode checkout={checkout} />
      <CheckoutSummary
        rows={[
          ...(subtotal === undefined ? [] : [{label: 'Subtotal', pesos: subtotal}]),
          ...(discount && discount > 0 && !isPricing
            ? [{label: 'Descuento', pesos: discount, kind: 'discount' as const}]
            : []),
          {label: 'Total', pesos: isPricing ? undefined : total, kind: 'total'},
        ]}
      />
    </Screen>
  )
})

function DestinationTile({destination, date}: {destination: Destination; date: string}) {
  const {address, unit, reference, point} = destination
  // The details start folded, and the choice is lost when the page closes.
  const [isExpanded, setIsExpanded] = useState(false)
  // A point has no flat or reference to show. For an address, the flat "1202" and a reference give
  // two lines, "Dpto. 1202" and the reference. Empty texts are filtered out, and when none is
  // left, the "Ver más" link is left out too.
  const details = point ? [] : [formatDeptoLine(unit), reference].filter(Boolean)
  const grey = captionTextStyle12(kitGreyText)
  return (
    <Tile
      picture={point ? picturesOf(point).icon : 'home_address_icon.svg'}
      title={point ? titleOf(point) : 'Envío a dirección particular'}
      text={address}
    >
      {details.length > 0 && (
        <View style={styles.details}>
          {isExpanded &&
            details.map(detail => (
              <Text key={detail} numberOfLines={2} style={grey}>
                {detail}
              </Text>
            ))}
          <Tap onPress={() => setIsExpanded(!isExpanded)} expanded={isExpanded} style={styles.more}>
            <Text style={mediumTextStyle12(kitBlue)}>{isExpanded ? 'Ver menos' : 'Ver más'}</Text>
          </Tap>
        </View>
      )}
      <View style={styles.date}>
        <Picture name="calendar_icon.svg" size={16} color={kitNavyText} />
        <Text style={[captionTextStyle12(kitNavyText), styles.label]}>Fecha estimada de entrega</Text>
        <Text style={mediumTextStyle12(kitNavyText)}>{date}</Text>
      </View>
    </Tile>
  )
}

/**
 * `label` takes the free width of its row, which pushes the date to the right edge.
 */
const styles = StyleSheet.create({
  page: {rowGap: 24},
  details: {rowGap: 4, paddingLeft: 52},
  more: {alignSelf: 'flex-start'},
  date: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingTop: 12,
    borderTopWidth: 1,
    borderColor: kitCardBorder,
  },
  label: {flex: 1},
})
