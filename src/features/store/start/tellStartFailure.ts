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
