import {showUnexpectedError} from '../../../../design/dialogs'
import {openRoute} from '../../../../design/navigation'
import {showWaiting} from '../../../../design/waiting'
import {log} from '../../../../platform/log'
import {shipmentDraft} from '../ShipmentDraft'
import {locateHouse} from './locateHouse'

/** The map on which the person confirms an address or chooses a point near a landmark. */
export async function openDestinationMap(): Promise<void> {
  const draft = shipmentDraft()
  if (!draft.place) return
  const stopWaiting = showWaiting()
  try {
    await locateHouse(draft).finally(stopWaiting)
  } catch (error) {
    log.error('Error in Google Autocomplete request. Error=> ', error)
    await showUnexpectedError()
    return
  }
  openRoute('/nimbo/envio/mapa')
}
