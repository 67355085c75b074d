import {isOpen, returnToRoute} from '@/design/navigation'
import {logSubhomeView} from '../courierEvents'
import {tracking} from '../tracking/TrackingStore'
import {shipmentDraft} from './ShipmentDraft'

/** Ends whatever is being sent or handed in. The shipments there are brought up to date. */
export function returnToCourierHome(): void {
  // One that opens anew logs itself.
  if (isOpen('/nimbo')) logSubhomeView()
  returnToRoute('/nimbo', {isIntroduced: true})
  shipmentDraft.begin()
  void tracking().shipments.load()
}
