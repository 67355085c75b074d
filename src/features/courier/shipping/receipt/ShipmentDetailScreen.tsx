/*
 * Loads one shipment and picks the page that shows it. An answer leads to the receipt or to the
 * data page, a refusal to a result page that returns home, and a lost response to the loading
 * view. The first successful load is reported to analytics, under a name that depends on the kind
 * of detail and on how the page was opened.
 */
import {observer} from 'mobx-react-lite'
import {useRef} from 'react'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import type {Routes} from '@/design/navigation'
import {Screen} from '@/design/Screen'
import {courierLogScreenView} from '@/platform/analytics'
import {log} from '@/platform/log'
import {codeOf, reasonOf} from '@/network/operation'
import {ResultPage, wentWrong} from '../../ResultPage'
import {returnToCourierHome} from '../returnToCourierHome'
import {logShippingView} from '../../shippingEvents'
import {fetchShipmentDetail, type ShipmentDetail} from './shipmentDetailApi'
import {ShipmentDataPage} from './ShipmentDataPage'
import {isPaidOnDelivery, ShipmentReceiptPage} from './ShipmentReceiptPage'

/**
 * A receipt is logged as 339 when paid on delivery and as 293 otherwise. For the other kinds,
 * opening by payment id gives 336, and by order number 337 for the receiver or 338 for the sender.
 */
function logDetailView(detail: ShipmentDetail, byOrder: boolean) {
  const logTracking = (id: number, screen: string, name: string) =>
    courierLogScreenView(id, `/nimExpSeg_${screen}`, `Nimbo Express Seguimiento ${name}`, 'nimExpSeg')
  if (detail.kind === 'receipt') {
    if (isPaidOnDelivery(detail.receipt)) logTracking(339, 'compPagoDest', ' - Comprobante de pago destinatario')
    else logShippingView(293, 'compPago', 'Comprobante de compra')
  } else if (!byOrder) logShippingView(336, 'datosEnvio', 'Datos de envío')
  else if (detail.kind === 'forReceiver') logTracking(337, 'datosEnvioDest', '-  Datos de envío destinatario')
  else logTracking(338, 'datosEnvioRemit', '-  Datos de envío remitente')
}

type Props = {route: {params: Routes['/nimbo/envio/detalle']}}

/** The details of a parcel that was sent with the app: its receipt, or what has to be paid on delivery. */
export const ShipmentDetailScreen = observer(function ShipmentDetailScreen({route}: Props) {
  const {id, byOrder = false, showPayment = false} = route.params
  // A ref, because it must outlast renders without causing one. It keeps reloads from being logged
  // as new views and from replacing a shown page with a refusal.
  const isShown = useRef(false)
  const detail = useLoadable(async () => {
    const outcome = await fetchShipmentDetail({id, byOrder, showPayment})
    if (outcome.kind === 'answer') {
      if (!isShown.current) logDetailView(outcome.data, byOrder)
      isShown.current = true
    } else log.debug(`Error[processingPayment] => statusCode: ${codeOf(outcome)} userMessage: ${reasonOf(outcome)}`)
    // Only a lost response offers a retry, because the back end would refuse the request again. What is shown stays.
    return outcome.kind === 'lost' || (outcome.kind === 'refused' && isShown.current) ? undefined : outcome
  })
  const {value: answer} = detail
  if (!answer) {
    return (
      <Screen contentStyle={{justifyContent: 'center', alignItems: 'center'}}>
        <Loaded of={detail}>{() => null}</Loaded>
      </Screen>
    )
  }
  // The loader has already turned a lost response into `undefined`, so what arrives here is a
  // failure without a retry.
  if (answer.kind !== 'answer') {
    return <ResultPage title={wentWrong} text={reasonOf(answer)} primary="Ir a inicio" onAnswer={returnToCourierHome} />
  }
  const {data} = answer
  // Without `byOrder` the id is that of a payment, and its receipt counts as new.
  if (data.kind === 'receipt') return <ShipmentReceiptPage id={id} detail={data} isNew={!byOrder} />
  return <ShipmentDataPage detail={data} />
})
