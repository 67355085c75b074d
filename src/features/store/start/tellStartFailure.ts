import {showMessage} from '../../../design/dialogs'
import {log} from '../../../platform/log'

export async function tellStartFailure(): Promise<void> {
  log.error('Error inicializando tienda')
  await showMessage({
    title: 'Ouch! algo no funcionó',
    message: 'Tuvimos un problema al intentar iniciar la tienda',
    primaryLabel: 'Entendido',
  })
}
