import {OrvelToastController} from '@/design/toast'
import {shareText} from '@/platform/phone/share'
import {userDataState} from '@/session/appState'

const invitation =
  '¡Hola! 👋 Te invito a descargar app Orvel y crear tu cuenta Orvel Pay para transferir dinero y pagar en Estaciones de servicio, Tindra y Lumba. Es muy simple de utilizar y ¡GRATIS!. Descarga y descubre la forma de manejar tu dinero en el siguiente link '

/** Lets the person tell somebody of the wallet. */
export async function inviteContact(): Promise<void> {
  const {urlPlayStore} = userDataState.current.configuracion
  const outcome = await shareText(invitation + urlPlayStore, 'Invitación app Orvel')
  if (outcome === 'copied') OrvelToastController.show('Invitación copiada', 'success', 2)
}
