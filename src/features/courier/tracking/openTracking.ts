import {isOpen, openRoute, returnToRoute} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import type {OrdersPageTab} from '../../../values/enumerations'
import {logTrackingDetailView, logTrackingListView} from '../courierEvents'
import {reasonOf} from '../courierApi'
import {showCourierNotice} from '../courierNotice'
import {fetchTrackingOrder} from './trackingApi'
import {loadFailed, tracking} from './TrackingStore'

/** Opens whatever shipment has this number. Gives "OK", or what the back end has said against it. */
export async function searchTrackingByNumber(number: string): Promise<string> {
  const answer = await fetchTrackingOrder(number)
  if (answer.kind !== 'answer') {
    // Without an answer nobody knows whether the number is wrong.
    const notFound = 'No se encontró el seguimiento. ¡Revisa el número e intenta de nuevo!'
    showCourierNotice(answer.kind === 'lost' ? loadFailed : notFound)
    return reasonOf(answer)
  }
  tracking().show(answer.data)
  openRoute('/nimbo/seguimiento')
  logTrackingDetailView()
  return 'OK'
}

export function openTrackingList(tab: OrdersPageTab = 'all'): void {
  tracking().chooseTab(tab)
  if (isOpen('/nimbo/seguimientos')) returnToRoute('/nimbo/seguimientos')
  else openRoute('/nimbo/seguimientos')
  logTrackingListView()
}

/** Follows a link to a shipment, or to all of them. */
export async function openTrackingFromLink(number = ''): Promise<void> {
  const stopWaiting = showWaiting()
  const isLoaded = await tracking().load({showLoader: false})
  stopWaiting()
  if (!isLoaded) return
  returnToRoute('/nimbo', {isIntroduced: true})
  if (number) await searchTrackingByNumber(number)
  else openTrackingList()
}
