import {resetToRoute, returnToRoute} from '../design/navigation'
import {showMessage} from '../design/dialogs'
import {OrvelToastController} from '../design/toast'
import {AppConfig, paths} from '../network/endpoints'
import {isUnauthorized} from '../network/http'
import {sendSignedPost} from '../network/signedPost'
import {AmplitudService} from '../platform/analytics'
import {log} from '../platform/log'
import {preferences} from '../platform/preferences'
import {localTimeText} from '../values/dates'
import {hook} from '../values/hook'
import {pause} from '../values/pause'
import {showAppUpdateDialog} from './appUpdate'
import {forgetUser, userDataState} from './appState'
import {inboxState, parseInboxResponse} from './inbox/inbox'
import {lastRecord} from './lastRecord'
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
  else resetToRoute('/onboarding')
}

export async function goToHQ(showLoader = true): Promise<void> {
  try {
    if (await validateDevice({showLoader})) await reachHome()
  } catch (error) {
    log.error('[goToHQ] error=> ', error)
  }
}

async function reachHome(): Promise<void> {
  if (!userDataState.isSignedIn) return log.debug('[goToHQ] nobody is signed in')
  await afterHomeReached.run(userDataState.current)
  await doWeHavePendingDynamicLinks()
  await PendingAction.run()
}

/**
 * How features return home: at once, as it was last shown. Nobody waits for the record there, and a bad line holds nobody
 * back.
 */
export async function returnHome(): Promise<void> {
  returnToRoute('/hq')
  const outcome = await fetchUserRecord(false)
  if (outcome === 'failed') tellOffline()
  if (outcome === 'taken') await arriveHome()
}

/** Refreshes the user's whole record, and goes home unless told otherwise; false when the session has ended. */
export async function validateDevice({showLoader = true, goHome = true} = {}): Promise<boolean> {
  const outcome = await fetchUserRecord(showLoader)
  if (outcome === 'ended') return false
  if (outcome === 'failed') {
    await showMessage({
      message: '😕 Lo sentimos, sin conexión. Revisa tu internet e inténtalo de nuevo.',
      primaryLabel: 'Entendido',
    })
    return validateDevice({showLoader})
  }
  showAppUpdateDialog()
  if (!goHome) return true
  returnToRoute('/hq')
  await tellHomeOpened()
  return true
}

async function tellHomeOpened(): Promise<void> {
  const user = userDataState.current
  await afterHomeOpened.run(user)
  void sendHomeUserProperties(user)
}

/** Shows the person as the phone remembers them; false when it knows nobody. */
export async function recallUser(): Promise<boolean> {
  const data = await lastRecord.read()
  return !!data && takeUserRecord({data}) && userDataState.isSignedIn
}

/** Brings home up to date while somebody looks at it: nothing opens, closes or waits. */
export async function refreshHome(): Promise<void> {
  const outcome = await fetchUserRecord(false)
  if (outcome === 'taken') showAppUpdateDialog()
  if (outcome === 'failed') tellOffline()
}

export const tellOffline = () =>
  OrvelToastController.show('Estás sin conexión. Te mostramos lo último que sabemos.', 'warning')

const pauseBetweenTries = 5000

/** A start that has shown home at once, as it was last time: the record follows, and with it all that waits for home. */
export async function catchUpAtHome(): Promise<void> {
  const isSamePerson = rememberPerson()
  let outcome = await fetchUserRecord(false)
  if (outcome === 'failed') tellOffline()
  while (outcome === 'failed') {
    await pause(pauseBetweenTries)
    outcome = isSamePerson() ? await fetchUserRecord(false) : 'ended'
  }
  if (outcome !== 'ended') await arriveHome()
}

async function arriveHome(): Promise<void> {
  showAppUpdateDialog()
  await tellHomeOpened()
  await reachHome()
}

async function fetchUserRecord(showLoader: boolean): Promise<'taken' | 'failed' | 'ended'> {
  const isSamePerson = rememberPerson()
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(
    paths.validateDevice,
    {},
    {baseUrl: AppConfig.endpoints.peopleBase, showLoader, checkStatus: false},
  )
  if (isUnauthorized(statusCode) || !isSamePerson()) return 'ended'
  if (hasError || !takeUserRecord(jsonResponse)) return 'failed'
  if (jsonResponse.data) void lastRecord.keep(jsonResponse.data)
  return 'taken'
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
