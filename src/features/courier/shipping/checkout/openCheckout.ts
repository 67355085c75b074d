/*
 * Quotes the current draft behind a loading page, prepares a checkout from the price, stores it on
 * the draft and then opens the payment route.
 */
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {shipmentDraft} from '../ShipmentDraft'
import {quoteShipment, ShipmentCheckout} from './ShipmentCheckout'
import {tellNoPrice} from './tellNoPrice'

/** Opens the checkout of a complete parcel, with a new price each time. */
export async function openCheckout(): Promise<void> {
  const fetched = await fetchOnPage(prepareCheckout, 'Detalle de compra')
  if (!fetched) return
  const {answer} = fetched
  // Anything but a checkout is the reason why there is no price; passing `openCheckout` itself
  // makes a retry start over with a new quote.
  if (!(answer instanceof ShipmentCheckout)) return tellNoPrice(answer, openCheckout)
  shipmentDraft().setCheckout(answer)
  openRoute('/nimbo/envio/pago')
}

async function prepareCheckout() {
  const draft = shipmentDraft()
  const answer = await quoteShipment(draft)
  if (answer.kind !== 'answer') return answer
  const checkout = new ShipmentCheckout(draft, answer.data)
  await checkout.prepare()
  return checkout
}
