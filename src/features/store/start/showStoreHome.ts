import {isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {tagFunnel} from '@/platform/analytics'
import {currentStore} from '../StoreModule'

/** Shows the home of the current store. It replaces the home of another store, if one is on the stack. */
export function showStoreHome({replaces = false} = {}): void {
  const open = isOpen('/tindra') ? returnToRoute : replaces ? replaceRoute : openRoute
  open('/tindra', {visit: currentStore()})
  tagFunnel('screen_view', 'tieTx', {
    screen_class: '/tieTx_subhome',
    screen_name: 'Tienda Transaccion - Home  Tindra',
  })
}
