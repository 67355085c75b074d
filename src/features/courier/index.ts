import {fetchPages} from '@/design/fetchPages'

/** Follows a link to a shipment by its number, or to all that the person follows. */
export const openTrackingFromLink = async (number?: string) =>
  (await fetchPages(() => import('./screens')))?.openTrackingFromLink(number)

/** Begins what can be done at a mailbox, whose code was read at home. */
export const openCourierCentre = async (code: string) =>
  (await fetchPages(() => import('./start/screens')))?.enterByCode(code)
