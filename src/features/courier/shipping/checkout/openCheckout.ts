import {openRoute} from '../../../../design/navigation'
import {showWaiting} from '../../../../design/waiting'
import {shipmentDraft} from '../ShipmentDraft'
import {returnToCourierHome} from '../returnToCourierHome'
import {showQuoteError} from './resultPages'
import {quoteShipment, ShipmentCheckout} from './ShipmentCheckout'

/** From a parcel that has been described to its price, which is asked anew each time. */
export async function openCheckout(): Promise<void> {
  const draft = shipmentDraft()
  const {data, error} = await quoteShipment(draft)
  if (error) {
    if (await showQuoteError(error.userMessage)) returnToCourierHome()
    return
  }
  const checkout = new ShipmentCheckout(draft, data)
  const stopWaiting = showWaiting()
  await checkout.prepare().finally(stopWaiting)
  draft.setCheckout(checkout)
  openRoute('/nimbo/envio/pago')
}
