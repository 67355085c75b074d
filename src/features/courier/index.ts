import {fetchPages} from '@/design/fetchPages'

/** Follows a link to one shipment, or to the list. */
export const openTrackingFromLink = async (number?: string) =>
  (await fetchPages(() => import('./screens')))?.openTrackingFromLink(number)

/** Starts at a mailbox whose code was scanned from the app's home. */
export const openCourierCentre = async (code: string) =>
  (await fetchPages(() => import('./start/screens')))?.enterByCode(code)
