/*
 * Quotes the current draft and, if there is a price, prepares a checkout, stores it on the draft
 * and opens the payment route. A quote error shows a page whose button leads to the courier home,
 * and leaves the draft's checkout as it was.
 */
import {openRoute} from '../../../../design/navigation'
import {OrvelButton} from '../../../../design/OrvelButton'
import {PicturePage} from '../../../../design/PicturePage'
import {ask} from '../../../../design/questions'
import {showWaiting} from '../../../../design/waiting'
import {shipmentDraft} from '../ShipmentDraft'
import {returnToCourierHome} from '../returnToCourierHome'
import {quoteShipment, ShipmentCheckout} from './ShipmentCheckout'

/** From a parcel that has been described to its price, which is asked anew each time. */
export async function openCheckout(): Promise<void> {
  const draft = shipmentDraft()
  const {data, error} = await quoteShipment(draft)
  if (error) {
    ask(() => <QuoteErrorPage message={error.userMessage} />, 'page')
    return
  }
  const checkout = new ShipmentCheckout(draft, data)
  const stopWaiting = showWaiting()
  // The waiting indicator stops even if `prepare` rejects; the checkout is then neither stored nor
  // opened.
  await checkout.prepare().finally(stopWaiting)
  draft.setCheckout(checkout)
  openRoute('/nimbo/envio/pago')
}

const QuoteErrorPage = ({message}: {message: string}) => (
  <PicturePage
    barTitle=" "
    picture="error_icon.svg"
    pictureSize={64}
    title="Ha ocurrido un error"
    text={message}
    bottom={<OrvelButton label="Ir a inicio" wide onPressed={returnToCourierHome} />}
  />
)
