import {openRoute} from '../../../../design/navigation'
import {showWaiting} from '../../../../design/waiting'
import {shipmentDraft} from '../ShipmentDraft'
import {quoteShipment, ShipmentCheckout} from './ShipmentCheckout'
import {tellNoPrice} from './tellNoPrice'

/** From a parcel that has been described to its price, which is asked anew each time. */
export async function openCheckout(): Promise<void> {
  const draft = shipmentDraft()
  const answer = await quoteShipment(draft)
  if (answer.kind !== 'answer') return tellNoPrice(answer)
  const checkout = new ShipmentCheckout(draft, answer.data)
  const stopWaiting = showWaiting()
  await checkout.prepare().finally(stopWaiting)
  draft.setCheckout(checkout)
  openRoute('/nimbo/envio/pago')
}
