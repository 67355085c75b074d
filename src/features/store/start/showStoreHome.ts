import {isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {getDeviceId} from '@/platform/device'
import {logStoreView} from '../storeEvents'
import {currentStore} from '../StoreModule'

/** Shows the home of the current store. It replaces the home of another store, if one is on the stack. */
export function showStoreHome({replaces = false} = {}): void {
  const open = isOpen('/tindra') ? returnToRoute : replaces ? replaceRoute : openRoute
  open('/tindra', {visit: currentStore()})
  logStoreView('tieTx_subhome', 'Home  Tindra', {id_equipo: getDeviceId()})
}
