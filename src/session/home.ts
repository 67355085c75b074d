import {resetToRoute, returnToRoute, openRoute} from '../design/navigation'
import {showMessage} from '../design/dialogs'
import {AppConfig, paths} from '../network/endpoints'
import {sendSignedPost} from '../network/signedPost'
import {AmplitudService} from '../platform/analytics'
import {log} from '../platform/log'
import {preferences} from '../platform/preferences'
import {localTimeText} from '../values/dates'
import {hook} from '../values/hook'
import {showAppUpdateDialog} from './appUpdate'
import {forgetUser, userDataState} from './appState'
import {inboxState, parseInboxResponse} from './inbox'
import {doWeHavePendingDynamicLinks, PendingAction} from './links'
import {rememberPerson} from './perUser'
import {readUserData, type UserData} from './userData'

declare module '../design/navigation' {
  interface Routes {
    '/hq': undefined
    '/onboarding': undefined
  }
}

/** After home has been opened anew. */
export const afterHomeOpened = hook<[UserData]>(error => log.error('[afterHomeOpened] error ', error))
/** A signed-in person has reached home: features start. */
export const afterHomeReached = hook<[UserData]>(error => log.error('[goToHQ] error=> ', error))

/** A stored or a new session has been accepted: a message that opened the app is answered. */
export const afterSignIn = hook(error => log.error('Error handling remote message: ', error))

/** Ends the session on this phone and begins anew. */
export async function signOutLocally(): Promise<void> {
  await forgetUser()
  resetToRoute('/')
}

/** First run: the introduction; later: home. */
export async function openStartScreen(showLoader = true): Promise<void> {
  if ((await preferences.read('introFlag')) === 'true') await goToHQ(showLoader)
  else openRoute('/onboarding')
}

export async function goToHQ(showLoader = true): Promise<void> {
  try {
    if (!(await validateDevice({showLoader}))) return
    if (!userDataState.isSignedIn) return log.debug('[goToHQ] nobody is signed in')
    await afterHomeReached.run(userDataState.current)
    await doWeHavePendingDynamicLinks()
    await PendingAction.run()
  } catch (error) {
    log.error('[goToHQ] error=> ', error)
  }
}

/** How features return home: at once, and the record follows. */
export async function resetToHome(): Promise<void> {
  resetToRoute('/hq')
  if (await validateDevice({goHome: false})) await afterHomeReached.run(userDataState.current)
}

/** Refreshes the user's whole record, and goes home unless told otherwise; false when the session has ended. */
export async function validateDevice({showLoader = true, goHome = true} = {}): Promise<boolean> {
  const isSamePerson = rememberPerson()
  const response = await sendSignedPost(
    paths.validateDevice,
    {},
    {baseUrl: AppConfig.endpoints.peopleBase, showLoader, checkStatus: false},
  )
  if (response.statusCode === 401 || response.statusCode === 403 || !isSamePerson()) return false
  if (response.hasError || !takeUserRecord(response.jsonResponse)) {
    await showMessage({
      message: '😕 Lo sentimos, sin conexión. Revisa tu internet e inténtalo de nuevo.',
      primaryLabel: 'Entendido',
    })
    return validateDevice({showLoader})
  }
  showAppUpdateDialog()
  if (!goHome) return true
  returnToRoute('/hq')
  const user = userDataState.current
  await afterHomeOpened.run(user)
  void sendHomeUserProperties(user)
  return true
}

/** False when the answer can't be read; without a record, what is known stays. */
function takeUserRecord({data}: {data?: {mensajes?: unknown}}): boolean {
  try {
    if (!data) return true
    userDataState.setCurrentUserData(readUserData(data))
    if (data.mensajes) inboxState.setInboxMessages(parseInboxResponse(data.mensajes))
    return true
  } catch (error) {
    log.error('[validateDevice] error=> ', error)
    return false
  }
}

async function sendHomeUserProperties(user: UserData): Promise<void> {
  try {
    await AmplitudService.identify({
      compensa_huella_carbono: user.usuario.compensaHuellaCarbono,
      es_orvel_pay: user.usuario.estadoBilletera,
      saldo_puntos_brio: user.saldoPuntosOrvel,
      codigo_promocion: user.promociones.map(({codigoPromocion, TituloPromocion}) => ({
        codigo_promocion: codigoPromocion,
        titulo_promocion: TituloPromocion,
      })),
      lista_cupones_vigentes: user.cupones.map(({CodigoTipoCupon, TituloCupon, FechaExpiracion}) => ({
        CodigoTipoCupon,
        TituloCupon,
        FechaExpiracion: localTimeText(new Date(FechaExpiracion)),
      })),
      cupones_vigentes: user.cuponesVigentes,
    })
    await AmplitudService.logEvent('visualizacionHome')
  } catch (error) {
    log.error('Error en marcas Amplitude visualizationHomeApp Error ->', error)
  }
}
