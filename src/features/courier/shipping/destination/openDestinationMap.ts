import {openRoute} from '../../../../design/navigation'
import {shipmentDraft} from '../ShipmentDraft'

/** The map on which the person confirms an address or chooses a point near a landmark. */
export function openDestinationMap(): void {
  if (shipmentDraft().place) openRoute('/nimbo/envio/mapa')
}
