import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {isOpen, openRoute, returnToRoute} from '@/design/navigation'
import {reasonOf} from '@/network/operation'
import type {OrdersPageTab} from '@/values/enumerations'
import {logTrackingDetailView, logTrackingListView} from '../courierEvents'
import {showCourierNotice} from '../courierNotice'
import {fetchTrackingOrder} from './trackingApi'
import {tracking} from './TrackingStore'

/**
 * Opens the shipment with this number. One that the user follows opens at once, offline too. Returns "OK", or the back
 * end's reason, or `undefined` if the user has left the search.
 */
export async function searchTrackingByNumber(number: string, openHome?: () => void): Promise<string | undefined> {
  const {find, show, shipments} = tracking()
  let shipment = find(number)
  if (shipment) void show(shipment, shipments.answeredAt).load()
  else {
    const fetched = await fetchOnPage(() => fetchTrackingOrder(number), 'Seguimiento')
    if (!fetched) return undefined
    const {answer} = fetched
    if (answer.kind !== 'answer') {
      // Only a refusal with a code comes from the back end itself, and means that the number is wrong.
      const isKnown = answer.kind === 'refused' && answer.code
      const notFound = 'No se encontró el seguimiento. ¡Revisa el número e intenta de nuevo!'
      showCourierNotice(isKnown ? notFound : 'Hubo un problema al obtener tus seguimientos.')
      return reasonOf(answer)
    }
    shipment = answer.data
    show(shipment)
  }
  const {orderId} = shipment
  openHome?.()
  openRoute('/nimbo/seguimiento', {number: orderId})
  logTrackingDetailView()
  return 'OK'
}

export function openTrackingList(tab: OrdersPageTab = 'all'): void {
  tracking().chooseTab(tab)
  if (isOpen('/nimbo/seguimientos')) returnToRoute('/nimbo/seguimientos')
  else openRoute('/nimbo/seguimientos')
  logTrackingListView()
}

/** Opens the shipment that a link names, or the list. */
export async function openTrackingFromLink(number = ''): Promise<void> {
  const openHome = () => returnToRoute('/nimbo', {isIntroduced: true})
  if (number) await searchTrackingByNumber(number, openHome)
  else {
    openHome()
    openTrackingList()
  }
}
