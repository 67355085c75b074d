import {paths} from '../../network/endpoints'
import {sendSignedPost} from '../../network/signedPost'
import {firebaseGenericTag} from '../../platform/analytics'
import {getDeviceId} from '../../platform/device'
import {userDataState} from '../../session/appState'
import {signOutLocally} from '../../session/home'

/** The server forgets the session first; only then does the phone. */
export async function signOut(): Promise<void> {
  const {hasError} = await sendSignedPost(paths.signOut, {})
  if (!hasError) await signOutLocally()
  firebaseGenericTag('perfil_cerrar_sesion', {
    tipo_fidelidad: userDataState.loyaltyName,
    id_equipo: getDeviceId(),
  })
}
