import {openPhoneSignIn} from '@/features/account'
import {signIn} from '@/features/account/routes'
import {home, openStoredHome} from '@/features/home/routes'
import {showUnexpectedError} from '@/design/dialogs'
import {currentPageName, isOpen, resetToRoute} from '@/design/navigation'
import {fetchPictures} from '@/design/Picture'
import {credentials} from '@/network/credentials'
import {log} from '@/platform/log'
import {beforeClosing, dropCopies} from '@/platform/storage/otherTabs'
import {whenTakenElsewhere} from '@/platform/storage/secureDatabase'
import {dropPerson, userDataState} from '@/session/appState'
import {afterSignIn, catchUpAtHome, openStartScreen, signOutLocally, tellOffline} from '@/session/home'
import {identifyDevice, registerDevice} from '@/session/keys/registerDevice'
import {deletePinSavedLocally, kAcessTokenKey} from '@/session/keys/sessionKeys'
import {lastRecord} from '@/session/lastRecord'
import {forgetWaitingLinks} from '@/session/links'
import {pause, spread, untilDrawn} from '@/values/pause'
import {takeNotificationsAway} from './startServices'

/** Loads the code of the first screen, home or the sign-in, while the app is being set up. */
async function fetchFirstScreen() {
  await ((await lastRecord.isKept()) ? Promise.all([home.fetch(), fetchPictures()]) : signIn.fetch())
}

export const firstScreenFetched = fetchFirstScreen().catch(() => undefined)

// The next start deletes the PIN, too, but that may be a month later.
beforeClosing(deletePinSavedLocally)

/** All tabs of a browser belong to the same user, so this one follows when they sign in or out in another tab. */
function followOtherTab() {
  Object.assign(credentials, {accessToken: '', secret: ''})
  void takeNotificationsAway(userDataState.isSignedIn)
  dropPerson()
  if (!dropCopies()) resetToRoute('/')
}

whenTakenElsewhere(kAcessTokenKey, () => {
  forgetWaitingLinks()
  followOtherTab()
})

lastRecord.whenKeptElsewhere(() => {
  const waitsForSomebody = !userDataState.isSignedIn && !isOpen('/') && !isOpen('/hq')
  // A user who signed in here would use the session of the other tab's user.
  if (waitsForSomebody) followOtherTab()
})

const pauseBeforeStartingOver = 3000
/** Milliseconds. A phone that wakes up needs a moment to connect. */
const patience = 2000
/** Milliseconds. After the first message the user may be typing their number. */
const patienceOnceTold = 10_000
const maxPauseMs = 10_000

let starts = 0
let running: Promise<unknown> = Promise.resolve()

/**
 * Opens the right first screen. When a session ends during a start, another start follows, which waits until the first
 * one has stopped at its next step.
 */
export function launch(): void {
  const start = ++starts
  const isLatest = () => start === starts
  running = running
    .then(() => findFirstScreen(isLatest))
    .catch(async error => {
      log.error('[launch] error: ', error)
      if (!isLatest() || currentPageName() !== '/') return
      // After any error the user gets a message and another attempt.
      await showUnexpectedError({primaryLabel: 'Aceptar'})
      if (isLatest()) launch()
    })
}

async function findFirstScreen(isLatest: () => boolean): Promise<void> {
  await identifyDevice()
  // A PIN counts until the app is closed.
  void deletePinSavedLocally()
  // A returning user sees home at once, before the network has responded.
  const isHome = !!credentials.accessToken && (await openStoredHome())
  let pauseAtHome = patience
  let hasComplained = false
  const patienceNow = () => (!hasComplained ? patience : isHome ? 0 : patienceOnceTold)
  while (isLatest()) {
    // Without a session the sign-in follows in any case, so it opens without the network.
    if (!credentials.accessToken && !isOpen('/ingreso')) await openPhoneSignIn()
    const registration = await registerDevice(patienceNow(), untilDrawn())
    if (!isLatest()) return
    // The session of the stored home has ended.
    if (isHome && (registration === 'signIn' || !credentials.accessToken)) return resetToRoute('/')
    if (registration === 'signIn') {
      if (!isOpen('/ingreso')) await openPhoneSignIn()
      return
    }
    if (registration === 'start') {
      await afterSignIn.run()
      return void (isHome ? catchUpAtHome() : openStartScreen())
    }
    if (registration === 'refused' || registration === 'startOver') {
      // The home of an ended session is closed at once.
      if (registration === 'startOver' && !isHome) await pause(pauseBeforeStartingOver)
      return signOutLocally()
    }
    if (isHome) {
      // Users who see their home are told only once.
      if (!hasComplained) tellOffline()
      hasComplained = true
      await pause(spread(pauseAtHome))
      // Pauses grow, so that phones don't overload a failing back end.
      pauseAtHome = Math.min(pauseAtHome * 2, maxPauseMs)
      continue
    }
    await showUnexpectedError({primaryLabel: 'Aceptar'})
    hasComplained = true
  }
}
