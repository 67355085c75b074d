import {showMessage} from '@/design/dialogs'
import {recordNonFatalError} from '@/platform/services/crashReports'

export async function tellStartFailure(): Promise<void> {
  recordNonFatalError('Error inicializando tienda')
  await showMessage({
    title: 'Ouch! algo no funcionó',
    message: 'Tuvimos un problema al intentar iniciar la tienda',
    primaryLabel: 'Entendido',
  })
}

export const tryAgain = 'Por favor vuelve a intentarlo'

/** Shows the back end's reason, or a text about the connection when there is none. */
export async function tellStoreNotLoaded(reason: string): Promise<void> {
  await showMessage({
    title: reason ? undefined : 'Tuvimos un problema de conexión',
    message: reason || tryAgain,
    primaryLabel: 'Entendido',
  })
}
