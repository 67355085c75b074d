/*
 * Shows the receipt of a payment as a card, with extras for one that was just made. A new receipt
 * adds the button to the home page, the note about the mailed invoice and, after a short wait, a
 * request for a rating. The points badge depends on the loyalty data and not on `isNew`.
 * `ReceiptCard` draws the payment from `receipt`, and the addressee and parcel from `order`.
 */
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {currentPageName} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PointsBadge} from '@/design/purchases/PointsBadge'
import {DetailRow} from '@/design/purchases/DetailRow'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, buildTextStyle, subtitleTextStyle} from '@/design/text'
import {formatDateAndTime} from '@/values/dates'
import {formatPhone} from '@/values/phones'
import {rendered} from '@/values/records'
import {pesosOrDash} from '@/values/thousands'
import {titleCase} from '@/values/words'
import {tagCourierButton} from '../../courierEvents'
import {HelpAction} from '../../help/HelpAction'
import type {ShipmentOrder} from '../orderRecord'
import {returnToCourierHome} from '../returnToCourierHome'
import {bagName, destinationKind, DetailHeading, orDash} from './detailParts'
import type {ShipmentDetail, ShipmentReceipt} from './shipmentDetailApi'
import {askAboutShipment} from './askAboutShipment'

const onDelivery = 'Envío por pagar'

/**
 * An exact comparison, so another spelling or a missing method does not count as payment on
 * delivery. The page title, the card digits and the logged view all depend on it.
 */
export const isPaidOnDelivery = ({metodo_de_pago}: ShipmentReceipt) => metodo_de_pago === onDelivery

type ReceiptPageProps = {
  id: string
  detail: Extract<ShipmentDetail, {kind: 'receipt'}>
  /** Opened right after the payment. */
  isNew: boolean
}

export function ShipmentReceiptPage({id, detail: {receipt, order}, isNew}: ReceiptPageProps) {
  const date = receipt.envios.fecha_transaccion
  useEffect(() => {
    if (!isNew) return
    // Goes false on unmount or before the effect runs again, so a rating sheet that is still
    // waiting is no longer wanted.
    let isHere = true
    const page = currentPageName()
    // The check is called later than this line and wants both: this page still mounted, and still
    // the current one. A page can stay mounted under another, so `isHere` alone would not do.
    void askAboutShipment(id, date, () => isHere && currentPageName() === page)
    return () => void (isHere = false)
  }, [id, date, isNew])
  const goHome = () => {
    tagCourierButton('nimExpEnv_boton_volverInicioCompPago', {isShipping: true})
    returnToCourierHome()
  }
  // Without loyalty data the points are 0, and the badge needs a name and at least 1 point.
  const {nombre_cliente = '', acumulacion_total = 0} = receipt.fidelidad_data ?? {}
  return (
    <Screen
      title={isPaidOnDelivery(receipt) ? 'Detalle de envío' : 'Comprobante'}
      action={<HelpAction />}
      background={kitSurfaceBlue}
      bottom={isNew && <OrvelButton label="Volver al inicio" wide onPressed={goHome} />}
      contentStyle={styles.page}
    >
      <ReceiptCard receipt={receipt} order={order} />
      {isNew && !!order.emitter.email && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          {'Te llegará la boleta de Nimbo Express a tu correo '}
          <Text style={{color: kitNavyText}}>{order.emitter.email}</Text>
        </Text>
      )}
      {!!nombre_cliente && acumulacion_total >= 1 && (
        <PointsBadge
          caption={`${titleCase(nombre_cliente)}, con esta compra acumulaste puntos Brio Orvel`}
          points={acumulacion_total}
        />
      )}
    </Screen>
  )
}

function ReceiptCard({receipt, order}: {receipt: ShipmentReceipt; order: ShipmentOrder}) {
  const {envios, tipoTarjetaCredito, ultimos4Digitos, metodo_de_pago} = receipt
  const {receiver, destination, shipping} = order
  const {deptoOrOffice, reference} = destination
  // Seconds as text become the milliseconds that `Date` takes: "1700000000" gives 1700000000000.
  // Text that is no number gives NaN, which fails `paidAt > 0` and leaves the date out.
  const paidAt = Number(envios.fecha_transaccion) * 1000
  // Shown twice, in the head and as "Valor envío", so the two agree.
  const amount = pesosOrDash(envios.monto)
  // The flat and the reference are left out when missing, while the name, address and contact rows
  // show a dash. A card payment shows the card's type above its masked last 4 digits. Without
  // digits, or for a payment on delivery, the method itself is shown.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Picture name="icon_success.svg" size={40} />
        <Text style={subtitleTextStyle({color: kitNavyText})}>Pago realizado</Text>
        <Text style={buildTextStyle({color: kitNavyText, size: 32, weight: 700})}>{amount}</Text>
        {paidAt > 0 && <Text style={bodyTextStyle14(kitGreyText)}>{formatDateAndTime(new Date(paidAt))}</Text>}
      </View>
      <DetailHeading text="Datos del destinatario" />
      <DetailRow label="Recibe" value={orDash(receiver.name)} />
      <DetailRow label="Envío a" value={destinationKind(destination)} />
      <DetailRow label="Dirección" value={orDash(destination.street)} />
      {!!deptoOrOffice && <DetailRow label="Depto/Oficina" value={deptoOrOffice} />}
      {!!reference && <DetailRow label="Referencia" value={reference} />}
      <DetailRow label="Correo" value={orDash(receiver.email)} />
      <DetailRow label="Teléfono" value={orDash(receiver.phone, formatPhone)} />
      <DetailHeading text="Datos de envío" />
      <DetailRow label="Bolsa" value={bagName(shipping)} />
      <DetailRow label="Contenido" value={orDash(shipping.productDetail)} />
      <DetailRow label="Valor contenido" value={pesosOrDash(shipping.productValue)} />
      <DetailRow label="Valor envío" value={amount} />
      <DetailRow
        label="Método de pago"
        // Only cards have digits, and they don't matter for a payment on delivery.
        value={
          ultimos4Digitos && !isPaidOnDelivery(receipt)
            ? `Tarjeta ${rendered(tipoTarjetaCredito)}\n**** **** ****  ${ultimos4Digitos}`
            : orDash(metodo_de_pago)
        }
      />
    </View>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 24},
  card: {padding: 20, borderRadius: 24, backgroundColor: kitWhite},
  head: {alignItems: 'center', rowGap: 8},
  centred: {textAlign: 'center'},
})
