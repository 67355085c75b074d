import {showUnexpectedError} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {log} from '@/platform/log'
import {shipmentDraft} from '../ShipmentDraft'
import {locateHouse} from './locateHouse'

/** Opens the map on which the user confirms an address or chooses a point. */
export async function openDestinationMap(): Promise<void> {
  const draft = shipmentDraft()
  if (!draft.place) return
  try {
    if (!(await fetchOnPage(() => locateHouse(draft), 'Dirección de envío'))) return
  } catch (error) {
    log.error('Error in Google Autocomplete request. Error=> ', error)
    await showUnexpectedError()
    return
  }
  openRoute('/nimbo/envio/mapa')
}
