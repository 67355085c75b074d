import {openPhoneSignIn} from '@/features/account'
import {signIn} from '@/features/account/routes'
import {home, openKnownHome} from '@/features/home/routes'
import {showUnexpectedError} from '@/design/dialogs'
import {currentPageName, isOpen, resetToRoute} from '@/design/navigation'
import {fetchPictures} from '@/design/Picture'
import {credentials} from '@/network/credentials'
import {log} from '@/platform/log'
import {beforeClosing} from '@/platform/storage/otherTabs'
import {whenTakenElsewhere} from '@/platform/storage/secureDatabase'
import {dropPerson, userDataState} from '@/session/appState'
import {afterSignIn, catchUpAtHome, openStartScreen, signOutLocally, tellOffline} from '@/session/home'
import {identifyDevice, registerDevice} from '@/session/keys/registerDevice'
import {deletePinSavedLocally, kAcessTokenKey} from '@/session/keys/sessionKeys'
import {lastRecord} from '@/session/lastRecord'
import {forgetWaitingLinks} from '@/session/links'
import {pause, spread, untilDrawn} from '@/values/pause'
import {takeNotificationsAway} from './startServices'

/** Home, or the sign-in: the code of what comes first arrives while the app is still setting up. */
async function fetchFirstScreen() {
  await ((await lastRecord.isKept()) ? Promise.all([home.fetch(), fetchPictures()]) : signIn.fetch())
}

export const firstScreenFetched = fetchFirstScreen().catch(() => undefined)

// A tab that is closed may not be opened again for a month.
beforeClosing(deletePinSavedLocally)

/** All tabs of a browser are in one person's hands. */
function followOtherTab() {
  Object.assign(credentials, {accessToken: '', secret: ''})
  void takeNotificationsAway(userDataState.isSignedIn)
  dropPerson()
  resetToRoute('/')
}

whenTakenElsewhere(kAcessTokenKey, () => {
  forgetWaitingLinks()
  followOtherTab()
})

lastRecord.whenKeptElsewhere(() => {
  const waitsForSomebody = !userDataState.isSignedIn && !isOpen('/') && !isOpen('/hq')
  // Somebody else who signed in here would act in the name of both.
  if (waitsForSomebody) followOtherTab()
})

const pauseBeforeStartingOver = 3000
/** A phone that is just waking up may need a moment to find its network. */
const patience = 2000
/** Who has been told of it already is typing their number meanwhile. */
const patienceOnceTold = 10_000
const maxPauseMs = 10_000

let starts = 0
let running: Promise<unknown> = Promise.resolve()

/**
 * Finds out who stands before the app and opens the right first screen. Where a session ends in the middle of a start,
 * another one begins: it waits for the first, which stops at its next step.
 */
export function launch(): void {
  const start = ++starts
  const isLatest = () => start === starts
  running = running
    .then(() => findFirstScreen(isLatest))
    .catch(async error => {
      log.error('[launch] error: ', error)
      if (!isLatest() || currentPageName() !== '/') return
      // Whatever it was, nobody is left alone with the start picture.
      await showUnexpectedError({primaryLabel: 'Aceptar'})
      if (isLatest()) launch()
    })
}

async function findFirstScreen(isLatest: () => boolean): Promise<void> {
  await identifyDevice()
  // A PIN that was typed before the app was closed no longer counts.
  void deletePinSavedLocally()
  // Whoever was here before sees home at once, and the network may take its time.
  const isHome = !!credentials.accessToken && (await openKnownHome())
  let pauseAtHome = patience
  let hasComplained = false
  const patienceNow = () => (!hasComplained ? patience : isHome ? 0 : patienceOnceTold)
  while (isLatest()) {
    // Without a session only sign-in can follow: it need not wait for the network.
    if (!credentials.accessToken && !isOpen('/ingreso')) await openPhoneSignIn()
    const registration = await registerDevice(patienceNow(), untilDrawn())
    if (!isLatest()) return
    // Home was somebody's whose session has ended: begin without it.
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
      // A home that is nobody's is left at once.
      if (registration === 'startOver' && !isHome) await pause(pauseBeforeStartingOver)
      return signOutLocally()
    }
    if (isHome) {
      // Once is enough for somebody who can see their home.
      if (!hasComplained) tellOffline()
      hasComplained = true
      await pause(spread(pauseAtHome))
      // A back end that is down is not to be asked by everybody every two seconds.
      pauseAtHome = Math.min(pauseAtHome * 2, maxPauseMs)
      continue
    }
    await showUnexpectedError({primaryLabel: 'Aceptar'})
    hasComplained = true
  }
}
