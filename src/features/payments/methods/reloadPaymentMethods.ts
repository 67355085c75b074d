/*
 * Reloads the payment methods, then opens '/tarjetas' or puts it in place of the present page, if
 * that route exists.
 */
import {hasRoute, openRoute, replaceRoute, type RouteName} from '../../../design/navigation'
import {loadPaymentMethods} from './loadPaymentMethods'

export async function reloadPaymentMethods({replaces = false} = {}): Promise<void> {
  await loadPaymentMethods()
  const page = '/tarjetas' as RouteName
  if (hasRoute(page)) (replaces ? replaceRoute : openRoute)(page)
}
