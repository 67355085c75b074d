import {isOpen, openRoute, replaceRoute, returnToRoute} from '../../../design/navigation'
import {getDeviceId} from '../../../platform/device'
import {logStoreView} from '../storeEvents'

/** One store at a time: whoever opens a second one finds it in the place of the first. */
export function showStoreHome({replaces = false} = {}): void {
  if (isOpen('/tindra')) returnToRoute('/tindra')
  else (replaces ? replaceRoute : openRoute)('/tindra')
  logStoreView('tieTx_subhome', 'Home  Tindra', {id_equipo: getDeviceId()})
}
