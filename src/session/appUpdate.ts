import {showConfirm} from '@/design/dialogs'
import {DeviceBloc} from '@/platform/device'
import {launchURL} from '@/platform/launchURL'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {isOlderVersion} from '@/values/versions'
import {userDataState} from './appState'

const delay = 1000

let isPrompted = false

/** Whether this version is too old to go on; the invitation to update then follows by itself. */
export function showAppUpdateDialog(): boolean {
  const {versionMinima} = userDataState.current.configuracion
  const installed = DeviceBloc.deviceData?.versionAplicacion ?? ''
  if (!isOlderVersion(installed, versionMinima)) return false
  log.debug(`[showAppUpdateDialog] ${installed} is older than ${versionMinima}`)
  if (!isPrompted) void prompt()
  return true
}

async function prompt() {
  isPrompted = true
  // Home opens meanwhile; the invitation stands above it.
  await pause(delay)
  await showConfirm({
    title: '¡Hay cosas nuevas para tí\u00AD!',
    message: 'Actualiza tu aplicación y descubre nuevas funcionalidades',
    primaryLabel: 'Actualizar',
    onPrimary: () => launchURL(shopPage()),
  })
  isPrompted = false
}

function shopPage() {
  const {urlAppStore, urlPlayStore} = userDataState.current.configuracion
  return DeviceBloc.deviceData?.dataEquipo_SO === 'iOS' ? urlAppStore : urlPlayStore
}
