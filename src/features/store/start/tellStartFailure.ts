import {showMessage} from '../../../design/dialogs'

export async function tellStartFailure(): Promise<void> {
  await showMessage({
    title: 'Ouch! algo no funcionó',
    message: 'Tuvimos un problema al intentar iniciar la tienda',
    primaryLabel: 'Entendido',
  })
}
