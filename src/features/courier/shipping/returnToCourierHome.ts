import {isOpen, returnToRoute} from '@/design/navigation'
import {logSubhomeView} from '../courierEvents'
import {tracking} from '../tracking/TrackingStore'
import {shipmentDraft} from './ShipmentDraft'

/** Ends the present shipment or admission, and loads the shipments again. */
export function returnToCourierHome(): void {
  // A home that is not open yet logs its view itself when it opens.
  if (isOpen('/nimbo')) logSubhomeView()
  returnToRoute('/nimbo', {isIntroduced: true})
  shipmentDraft.begin()
  void tracking().shipments.load()
}
