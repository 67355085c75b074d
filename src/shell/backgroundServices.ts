import {DeviceBloc} from '@/platform/device'
import {emptyLeftDatabases} from '@/platform/storage/database'
import {configureFirebase, setMetaAppTrackingTransparencyPermission} from './configureFirebase'
import {fetchAhead} from './fetchAhead'
import {followLifecycle} from './followLifecycle'
import {reportRoutes} from './routeEvents'

export {followFirstLink} from './appLinks'
export {followLink} from './linkActions'
export {takeNotificationsAway, updateMessageOnReadOnInitApp} from './push'
export {forgetStations} from '@/features/stations'
export {deleteAllCopies} from '@/platform/storage/copies'
export {forgetContacts} from '@/features/wallet'
export {forgetCarts} from '@/features/store'
export {scans} from './scanActions'
export {notifySessionListeners} from './sessionListeners'

/** What the app sets up with the phone and external services after its start. */
export async function prepareStartUp(): Promise<void> {
  followLifecycle()
  void emptyLeftDatabases()
  reportRoutes()
  fetchAhead()
  // Firebase identifies a phone by its id.
  if (!DeviceBloc.deviceData) await DeviceBloc.retrieveDeviceInfo()
  await configureFirebase()
  await setMetaAppTrackingTransparencyPermission()
}
