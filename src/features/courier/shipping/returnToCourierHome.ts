import {isOpen, openRoute, popToFirstRoute, returnToRoute} from '../../../design/navigation'
import {logSubhomeView} from '../courierEvents'
import {tracking} from '../tracking/TrackingStore'
import {shipmentDraft} from './ShipmentDraft'

/** Ends whatever is being sent or handed in. The shipments there are brought up to date. */
export function returnToCourierHome(): void {
  if (isOpen('/nimbo')) {
    returnToRoute('/nimbo')
    logSubhomeView()
  } else {
    popToFirstRoute()
    openRoute('/nimbo', {isIntroduced: true})
  }
  shipmentDraft().reset()
  void tracking().load({showLoader: false})
}
