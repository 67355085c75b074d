import {closeService, currentPageName, resetToRoute, returnToRoute} from '@/design/navigation'
import {showMessage} from '@/design/dialogs'
import {OrvelToastController} from '@/design/toast'
import {AmplitudService} from '@/platform/analytics'
import {afterAbsence} from '@/platform/lifecycle'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {localTimeText, parseDate} from '@/values/dates'
import {hook} from '@/values/hook'
import {showAppUpdateDialog} from './appUpdate'
import {forgetUser, userDataState} from './appState'
import {doWeHavePendingDynamicLinks, PendingAction} from './links'
import {ownWallets} from './payments/walletStates'
import {rememberPerson} from './perUser'
import type {UserData} from './userData'
import {awaitUserRecord, fetchUserRecord} from './userRecord'

declare module '@/design/navigation' {
  interface Routes {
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
  const forgetting = forgetUser()
  // At once: a home that is nobody's is not to be seen.
  resetToRoute('/')
  await forgetting
}

/** First run: the introduction; later: home. */
export async function openStartScreen(showLoader = true): Promise<void> {
  if ((await preferences.read('introFlag')) === 'true') await goToHQ(showLoader)
  else resetToRoute('/onboarding')
}

export async function goToHQ(showLoader = true): Promise<void> {
  try {
    if (await openFreshHome({showLoader})) await reachHome()
  } catch (error) {
    log.error('[goToHQ] error=> ', error)
  }
}

let isSameVisit = () => false

/** Whether home stands, and the back end has confirmed whose it is. */
export const hasReachedHome = () => isSameVisit()

async function reachHome(): Promise<void> {
  if (!userDataState.isSignedIn) return log.debug('[goToHQ] nobody is signed in')
  isSameVisit = rememberPerson()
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
  const outcome = await fetchUserRecord()
  if (outcome === 'failed') tellOffline()
  else if (outcome !== 'ended') await arriveHome()
}

/** The way back from a service's own home: to what it was opened over, which mostly is home. */
export async function leaveService(): Promise<void> {
  closeService()
  if (isAtHome()) await returnHome()
}

const offlineText = '😕 Lo sentimos, sin conexión. Revisa tu internet e inténtalo de nuevo.'
const troubleText = 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'

/** Fetches the person's whole record anew; false when nothing came of it. */
export async function refreshPerson({showLoader = true} = {}): Promise<boolean> {
  const outcome = await fetchUserRecord({showLoader})
  if (outcome === 'ended') return false
  if (outcome === 'failed' || !userDataState.isSignedIn) {
    const choice = await showMessage({
      message: outcome === 'failed' ? offlineText : troubleText,
      primaryLabel: 'Entendido',
    })
    // Whoever closes it in another way wants to stay where they are; at the very start there is nowhere to stay.
    if (choice !== 'primary' && currentPageName() !== '/') return false
    return refreshPerson({showLoader})
  }
  showAppUpdateDialog()
  return true
}

/** The same, and then home. */
export async function openFreshHome({showLoader = true} = {}): Promise<boolean> {
  if (!(await refreshPerson({showLoader}))) return false
  returnToRoute('/hq')
  await tellHomeOpened()
  return true
}

async function tellHomeOpened(): Promise<void> {
  const user = userDataState.current
  await afterHomeOpened.run(user)
  void sendHomeUserProperties(user)
}

/** Brings home up to date while somebody looks at it: nothing opens, closes or waits. */
export async function refreshHome(): Promise<void> {
  const outcome = await fetchUserRecord()
  if (outcome === 'taken') showAppUpdateDialog()
  if (outcome === 'failed') tellOffline()
}

export const tellOffline = () =>
  OrvelToastController.show('Estás sin conexión. Te mostramos lo último que sabemos.', 'warning')

/** Asks until the record has come; who looks at home meanwhile is told once that it is old. */
function awaitHomeRecord() {
  let isTold = false
  return awaitUserRecord(() => {
    if (isTold || !isAtHome()) return
    isTold = true
    tellOffline()
  })
}

const isAtHome = () => currentPageName() === '/hq'

let isCatchingUp = false

/** Whoever takes the app up again finds their record up to date, wherever they left it. */
async function catchUpAfterAbsence(): Promise<void> {
  if (isCatchingUp || !hasReachedHome()) return
  isCatchingUp = true
  const outcome = await awaitHomeRecord().finally(() => (isCatchingUp = false))
  if (outcome === 'taken' && isAtHome()) showAppUpdateDialog()
}

afterAbsence.add(() => void catchUpAfterAbsence())

/** A start that has shown home at once, as it was last time: the record follows, and with it all that waits for home. */
export async function catchUpAtHome(): Promise<void> {
  if ((await awaitHomeRecord()) !== 'ended') await arriveHome()
}

async function arriveHome(): Promise<void> {
  showAppUpdateDialog()
  await tellHomeOpened()
  await reachHome()
}

async function sendHomeUserProperties(user: UserData): Promise<void> {
  try {
    AmplitudService.identify({
      compensa_huella_carbono: user.usuario.compensaHuellaCarbono,
      es_orvel_pay: ownWallets.indexOf(user.usuario.estadoBilletera),
      saldo_puntos_brio: user.saldoPuntosOrvel,
      codigo_promocion: user.promociones.map(({codigoPromocion, TituloPromocion}) => ({
        codigo_promocion: codigoPromocion,
        titulo_promocion: TituloPromocion,
      })),
      lista_cupones_vigentes: user.cupones.map(({CodigoTipoCupon, TituloCupon, FechaExpiracion}) => {
        const expiry = parseDate(FechaExpiracion)
        return {CodigoTipoCupon, TituloCupon, FechaExpiracion: expiry ? localTimeText(expiry) : FechaExpiracion}
      }),
      cupones_vigentes: user.cuponesVigentes,
    })
    AmplitudService.logEvent('visualizacionHome')
  } catch (error) {
    log.error('Error en marcas Amplitude visualizationHomeApp Error ->', error)
  }
}
