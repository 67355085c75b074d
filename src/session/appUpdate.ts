import {showConfirm} from '@/design/dialogs'
import {DeviceBloc} from '@/platform/device'
import {launchURL} from '@/platform/launchURL'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {isOlderVersion} from '@/values/versions'
import {userDataState} from './appState'

const delay = 1000

let isPrompted = false

/** Returns whether the installed app is older than the minimum version, and then invites the user to update it. */
export function showAppUpdateDialog(): boolean {
  const {versionMinima = ''} = userDataState.current.configuracion
  const {versionAplicacion: installed = '', dataEquipo_SO} = DeviceBloc.deviceData ?? {}
  // Browsers update the app when they load it again: no app store has a version for them.
  if (dataEquipo_SO === 'Web' || !isOlderVersion(installed, versionMinima)) return false
  log.debug(`[showAppUpdateDialog] ${installed} is older than ${versionMinima}`)
  if (!isPrompted) void prompt()
  return true
}

async function prompt() {
  isPrompted = true
  // Home may be opening, and the dialog has to lie above it.
  await pause(delay)
  const page = storePage()
  await showConfirm({
    title: '¡Hay cosas nuevas para tí\u00AD!',
    message: 'Actualiza tu aplicación y descubre nuevas funcionalidades',
    // Without an address the user has to open the app store themselves.
    ...(page ? {primaryLabel: 'Actualizar', onPrimary: () => launchURL(page)} : {primaryLabel: 'Entendido'}),
  })
  isPrompted = false
}

function storePage() {
  const {urlAppStore, urlPlayStore} = userDataState.current.configuracion
  return DeviceBloc.deviceData?.dataEquipo_SO === 'iOS' ? urlAppStore : urlPlayStore
}
