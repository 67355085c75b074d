import {fetchPages} from '../../design/fetchPages'

/** Follows a link to a shipment by its number, or to all that the person follows. */
export const openTrackingFromLink = async (number?: string) =>
  (await fetchPages(() => import('./screens')))?.openTrackingFromLink(number)
