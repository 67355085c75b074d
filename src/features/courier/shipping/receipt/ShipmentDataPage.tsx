/*
 * Lays out a shipment that has no receipt, for its receiver or its sender. `kind` decides the
 * view: receivers see origin and destination and are told to have the exact cash ready, while
 * senders see the kind of destination and its address. Missing texts become a dash through
 * `orDash`, and `isPaid` only colours the payment badge.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Badge} from '@/design/notices/Badge'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {kitBannerBlue, kitBlue, kitDoneGreen, kitNavyText, kitWhite, warningGround} from '@/design/palette'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {captionTextStyle12} from '@/design/text'
import {pesosOrDash} from '@/values/thousands'
import {titleCase} from '@/values/words'
import {HelpAction} from '../../help/HelpAction'
import {bagName, destinationKind, DetailHeading, orDash} from './detailParts'
import type {ShipmentDetail} from './shipmentDetailApi'

/** A parcel that its receiver pays at the door. */
export function ShipmentDataPage({detail}: {detail: Exclude<ShipmentDetail, {kind: 'receipt'}>}) {
  // `Exclude` removes the receipt variant, so `isPaid` exists here. The caller has to turn
  // receipts away first.
  const {kind, isPaid, order} = detail
  const {receiver, origin, destination, shipping} = order
  const isForReceiver = kind === 'forReceiver'
  // Shared by both views, which show it as "Destino" or as "Dirección".
  const to = orDash(destination.street, titleCase)
  // The origin joins only the parts that exist, so a street without a number gets no trailing
  // space, and a dash appears when both are missing. For the delivery, `slaDate` wins over
  // `slaTime`, with a dash when there is neither.
  return (
    <Screen title="Detalle de envío" action={<HelpAction />}>
      <DetailHeading text="Datos del destinatario" />
      <DetailRow label="Recibe" value={orDash(receiver.name, titleCase)} />
      {isForReceiver ? (
        <>
          <DetailRow
            label="Origen"
            value={orDash([origin.street, origin.streetNumber].filter(Boolean).join(' '), titleCase)}
          />
          <DetailRow label="Destino" value={to} />
        </>
      ) : (
        <>
          <DetailRow label="Envío a" value={destinationKind(destination)} />
          <DetailRow label="Dirección" value={to} />
        </>
      )}
      <DetailHeading text="Datos de envío" />
      <DetailRow label="Fecha estimada de entrega" value={shipping.slaDate || orDash(shipping.slaTime)} />
      <DetailRow label="Bolsa" value={bagName(shipping)} />
      <DetailRow label="Valor envío" value={pesosOrDash(shipping.amount)} />
      <DetailRow
        label="Estado de pago"
        value={
          <Badge
            text={orDash(shipping.paymentMethod)}
            color={isPaid ? kitDoneGreen : kitBannerBlue}
            textColor={isPaid ? kitWhite : kitBlue}
          />
        }
      />
      {isForReceiver && (
        <View style={styles.notice}>
          <OrvelInfoBanner iconName="icon_circle_warning.svg" backgroundColor={warningGround}>
            <Text style={captionTextStyle12(kitNavyText)}>
              Asegúrate de contar con el monto exacto en efectivo para recibir tu paquete, ya que el courier podría no
              disponer de otras opciones de pago.
            </Text>
          </OrvelInfoBanner>
        </View>
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({notice: {marginTop: 16}})
