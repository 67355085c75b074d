import {closeService, currentPageName, resetToRoute, returnToRoute} from '@/design/navigation'
import {showMessage} from '@/design/dialogs'
import {OrvelToastController} from '@/design/toast'
import {AmplitudService} from '@/platform/analytics'
import {afterShortAbsence, hasJustReturned} from '@/platform/lifecycle'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {localTimeText, parseDate} from '@/values/dates'
import {hook} from '@/values/hook'
import {showAppUpdateDialog} from './appUpdate'
import {forgetUser, userDataState} from './appState'
import {doWeHavePendingDynamicLinks, PendingAction} from './links'
import {ownWallets} from './paymentMethods/walletStates'
import {rememberPerson} from './perUser'
import type {UserData} from './userData'
import {awaitUserRecord, fetchUserRecord} from './userRecord'

declare module '@/design/navigation' {
  interface Routes {
    '/onboarding': undefined
  }
}

/** Runs each time home has been opened with a new record. */
export const afterHomeOpened = hook<[UserData]>(error => log.error('[afterHomeOpened] error ', error))
/** Runs when the user has reached home: features start. */
export const afterHomeReached = hook<[UserData]>(error => log.error('[goToHQ] error=> ', error))

/**
 * Runs when the back end has accepted a stored or new session, for example to handle the push that started the app.
 */
export const afterSignIn = hook(error => log.error('Error handling remote message: ', error))

/** Ends the session on this phone and restarts the app. */
export async function signOutLocally(): Promise<void> {
  const forgetting = forgetUser()
  // Does not wait for the deletion, so that home disappears at once.
  resetToRoute('/')
  await forgetting
}

/** Opens the introduction on the first run, and home after that. */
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

/** Returns whether home is open and the back end has confirmed the session. */
export const hasReachedHome = () => isSameVisit()

async function reachHome(): Promise<void> {
  if (!userDataState.isSignedIn) return log.debug('[goToHQ] nobody is signed in')
  isSameVisit = rememberPerson()
  await afterHomeReached.run(userDataState.current)
  await doWeHavePendingDynamicLinks()
  await PendingAction.run()
}

/** Returns to home at once, as it was last shown, without waiting for the record. */
export async function returnHome(): Promise<void> {
  returnToRoute('/hq')
  await updateHome()
}

async function updateHome(): Promise<void> {
  const outcome = await fetchUserRecord()
  if (outcome === 'failed') {
    tellOffline()
    void catchUp({isTold: true})
  } else if (outcome !== 'ended') await arriveHome()
}

/**
 * Leaves a service for the page from which it was opened, mostly home. What lay over home stays open, for example the
 * wallet's PIN page, from which a notification led to the service.
 */
export async function leaveService(): Promise<void> {
  closeService()
  if (isAtHome()) await updateHome()
  // Home lies below this page, and shows the points and missions that a purchase has changed.
  else void catchUp()
}

const offlineText = '😕 Lo sentimos, sin conexión. Revisa tu internet e inténtalo de nuevo.'
const troubleText = 'Ups! Tuvimos un problema, por favor vuelve a intentarlo'

/** Loads the user's record. Returns `false` when that fails. */
export async function refreshPerson({showLoader = true} = {}): Promise<boolean> {
  const outcome = await fetchUserRecord({showLoader})
  if (outcome === 'ended') return false
  if (outcome === 'failed' || !userDataState.isSignedIn) {
    const choice = await showMessage({
      message: outcome === 'failed' ? offlineText : troubleText,
      primaryLabel: 'Entendido',
    })
    // A user who closes the message in another way stays on the page. At the start of the app there is no page yet.
    if (choice !== 'primary' && currentPageName() !== '/') return false
    return refreshPerson({showLoader})
  }
  showAppUpdateDialog()
  return true
}

/** Loads the user's record and opens home. */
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

/** Updates home without opening or closing anything. */
export async function refreshHome(): Promise<void> {
  const outcome = await fetchUserRecord()
  if (outcome === 'taken') showAppUpdateDialog()
  if (outcome === 'failed') tellOffline()
}

export const tellOffline = () =>
  OrvelToastController.show('Estás sin conexión. Te mostramos lo último que sabemos.', 'warning')

/** Repeats the request until the record arrives. A user who looks at home is told once that it is outdated. */
function awaitHomeRecord(isTold = false) {
  return awaitUserRecord(() => {
    // A phone that wakes up needs a moment to connect.
    if (isTold || !isAtHome() || hasJustReturned()) return
    isTold = true
    tellOffline()
  })
}

const isAtHome = () => currentPageName() === '/hq'

let isCatchingUp = false

/**
 * Updates the record when the user comes back to the app or has left a service, whatever page is open, or has returned
 * home offline. Features start again if the user is at home by then, for example to tell how a payment has ended.
 */
async function catchUp({isTold = false} = {}): Promise<void> {
  if (isCatchingUp || !hasReachedHome()) return
  isCatchingUp = true
  const outcome = await awaitHomeRecord(isTold).finally(() => (isCatchingUp = false))
  if (outcome !== 'taken' || !isAtHome()) return
  showAppUpdateDialog()
  await afterHomeReached.run(userDataState.current)
}

afterShortAbsence.add(() => void catchUp())

/**
 * The app has started with the home page as it was last time. Loads the current data, then starts what waits for it.
 */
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
