import {openRoute} from '../../../../design/navigation'
import {showWaiting} from '../../../../design/waiting'
import {log} from '../../../../platform/log'
import {findPlace, suggestPlaces} from '../../../../platform/mapPlaces'
import type {Place} from '../../../../platform/position'
import {showCourierNotice} from '../../courierNotice'
import {shipmentDraft} from '../ShipmentDraft'

/** Where the best match of an address lies; nothing when nobody knows. */
async function geocodeAddress(address: string): Promise<Place | undefined> {
  try {
    const [first] = await suggestPlaces(address)
    return first?.placeId ? await findPlace(first.placeId) : undefined
  } catch (error) {
    log.error('Error in Google Autocomplete request. Error=> ', error)
    return undefined
  }
}

/** The map on which the person confirms an address or chooses a point near a landmark. */
export async function openDestinationMap(): Promise<void> {
  const draft = shipmentDraft()
  if (draft.delivery === 'address') {
    const stopWaiting = showWaiting()
    // The number may have been typed after the street was found.
    const place = (await geocodeAddress(draft.fullAddress).finally(stopWaiting)) ?? draft.place
    if (place) draft.setPlace(place)
  }
  if (draft.place) openRoute('/nimbo/envio/mapa')
  else showCourierNotice('No encontramos esta dirección. Revísala e inténtalo nuevamente.')
}
