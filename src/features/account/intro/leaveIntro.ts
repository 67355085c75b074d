import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {preferences} from '@/platform/preferences'
import {goToHQ} from '@/session/home'
import {localTimeText} from '@/values/dates'
import {introFunnel, type IntroPage} from './introPages'

/** Runs for "Ingresar" on the last page and "Saltar" on the others. The introduction is not shown again. */
export async function leaveIntro(page: IntroPage): Promise<void> {
  AmplitudService.identify({fecha_creacion_app: localTimeText(new Date())})
  AmplitudService.logEvent('vistaAwareness')
  await preferences.write('introFlag', 'true')
  const home = goToHQ()
  firebaseGenericTag('boton_clic', {funnel_nombre: introFunnel, componenteUi_nombre: page.component})
  await home
}
