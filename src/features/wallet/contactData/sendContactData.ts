import {showMessage} from '../../../design/dialogs'
import {askWallet} from '../walletApi'
import type {ContactData} from './ContactDataForm'

/** False when nothing has changed, of which the person has been told. */
export async function sendContactData(data: ContactData): Promise<boolean> {
  const {code, message} = await askWallet('gateway_usuario_modificar', {...data, modificacion_tipo: 'ADN'})
  if (code === '200') return true
  // The gateway itself has told of a missing answer.
  if (!code || code === 'no-pin') return false
  const [title, text] =
    code === '400'
      ? ['Error en la conexión', 'Reintentar']
      : code === '500'
        ? ['Error en los datos', 'Intenta nuevamente']
        : ['Solicitud incorrecta', message || 'Intenta nuevamente']
  await showMessage({title, message: text, primaryLabel: 'Aceptar'})
  return false
}
