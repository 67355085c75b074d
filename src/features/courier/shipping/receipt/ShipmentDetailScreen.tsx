import {useEffect, useState} from 'react'
import type {Routes} from '../../../../design/navigation'
import {OrvelLoader} from '../../../../design/OrvelLoader'
import {Screen} from '../../../../design/Screen'
import {courierLogScreenView} from '../../../../platform/analytics'
import {log} from '../../../../platform/log'
import {codeOf, type Answer} from '../../../../network/operation'
import {reasonOf} from '../../courierApi'
import {ResultPage, wentWrong} from '../../ResultPage'
import {returnToCourierHome} from '../returnToCourierHome'
import {logShippingView} from '../../shippingEvents'
import {fetchShipmentDetail, type ShipmentDetail} from './shipmentDetailApi'
import {ShipmentDataPage} from './ShipmentDataPage'
import {isPaidOnDelivery, ShipmentReceiptPage} from './ShipmentReceiptPage'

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

/** All about a parcel that was sent with the app: its receipt, or what is still to be paid. */
export function ShipmentDetailScreen({route}: {route: {params: Routes['/nimbo/envio/detalle']}}) {
  const {id, byOrder = false, showPayment = false} = route.params
  const [answer, setAnswer] = useState<Answer<ShipmentDetail>>()
  useEffect(() => {
    let isHere = true
    void fetchShipmentDetail({id, byOrder, showPayment}).then(outcome => {
      if (!isHere) return
      setAnswer(outcome)
      if (outcome.kind === 'answer') return logDetailView(outcome.data, byOrder)
      log.debug(`Error[processingPayment] => statusCode: ${codeOf(outcome)} userMessage: ${reasonOf(outcome)}`)
    })
    return () => void (isHere = false)
  }, [id, byOrder, showPayment])

  if (!answer) {
    return (
      <Screen contentStyle={{justifyContent: 'center', alignItems: 'center'}}>
        <OrvelLoader size={64} />
      </Screen>
    )
  }
  if (answer.kind !== 'answer') {
    return <ResultPage title={wentWrong} text={reasonOf(answer)} primary="Ir a inicio" onAnswer={returnToCourierHome} />
  }
  const {data} = answer
  if (data.kind === 'receipt') return <ShipmentReceiptPage id={id} detail={data} isNew={!byOrder} />
  return <ShipmentDataPage detail={data} />
}
