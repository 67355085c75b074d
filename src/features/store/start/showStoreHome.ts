import {isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {getDeviceId} from '@/platform/device'
import {logStoreView} from '../storeEvents'
import {currentStore} from '../StoreModule'

/** Whoever takes another store finds it in the place of the first. */
export function showStoreHome({replaces = false} = {}): void {
  const open = isOpen('/tindra') ? returnToRoute : replaces ? replaceRoute : openRoute
  open('/tindra', {visit: currentStore()})
  logStoreView('tieTx_subhome', 'Home  Tindra', {id_equipo: getDeviceId()})
}
