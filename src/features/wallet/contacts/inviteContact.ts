import {shareInvitation} from '@/design/sharing'
import {userDataState} from '@/session/appState'

const invitation =
  '¡Hola! 👋 Te invito a descargar app Orvel y crear tu cuenta Orvel Pay para transferir dinero y pagar en Estaciones de servicio, Tindra y Lumba. Es muy simple de utilizar y ¡GRATIS!. Descarga y descubre la forma de manejar tu dinero'

/** Lets the user send an invitation to the wallet, without a link when the back end has left it out. */
export async function inviteContact(): Promise<void> {
  const {urlPlayStore, urlAppStore} = userDataState.current.configuracion
  const link = urlPlayStore || urlAppStore
  await shareInvitation(link ? `${invitation} en el siguiente link ${link}` : `${invitation}.`, 'Invitación app Orvel')
}
