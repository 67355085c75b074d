import {makeChange, tellUnmade} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import {askPath, done} from '@/network/operation'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {signOutLocally} from '@/session/home'
import {rememberPerson} from '@/session/perUser'

const endSession = () =>
  askPath(paths.signOut, {}, done, {baseUrl: AppConfig.endpoints.securityBase, handlesSignOut: true})

/** Ends the session on the back end first, and then on the phone. */
export async function signOut(): Promise<void> {
  const isSamePerson = rememberPerson()
  const answer = await makeChange(endSession, 'again')
  if (!isSamePerson()) return
  // If the back end no longer knows the session, the user is signed out already.
  const isOut = answer.kind === 'answer' || (answer.kind === 'refused' && answer.isSignedOut)
  if (isOut) await signOutLocally()
  else {
    await tellUnmade(answer, {
      message: 'No pudimos cerrar tu sesión. Inténtalo de nuevo.',
      whether: 'tu sesión se cerró',
      next: 'Inténtalo de nuevo.',
    })
  }
  firebaseGenericTag('perfil_cerrar_sesion', {
    tipo_fidelidad: userDataState.loyaltyName,
    id_equipo: getDeviceId(),
  })
}
