/*
 * Shows the dialog for a rejected code; texts left `undefined` get defaults.
 */
import {showMessage} from '@/design/dialogs'

export const tellInvalidCode = (
  title = 'Código inválido',
  message = 'Lo sentimos, el código escaneado no es válido, intente nuevamente!',
) => showMessage({title, message, primaryLabel: 'Entendido'})
