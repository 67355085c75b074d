import {logHomeView} from '@/features/home/routes'
import {forgetChargingTerms} from '@/features/ev'
import {forgetReviewDate} from '@/features/rating'
import {takeLaunchingMessage} from '@/platform/services/launchingMessage'
import {log} from '@/platform/log'
import {afterLeaving} from '@/session/appState'
import {afterHomeOpened, afterHomeReached, afterSignIn} from '@/session/home'
import {DeepLinkRouter} from '@/session/links'
import {ScanRouter} from '@/session/scans'
import {whenIdle} from '@/values/pause'

/*
 * Links, pushes, reports and remote configuration. The first screen needs none of them, so they are loaded beside it as
 * one chunk.
 */
const services = () => import('./backgroundServices')

DeepLinkRouter.follow = async link => (await services()).followLink(link)
ScanRouter.handlers = async () => (await services()).scans

afterSignIn.add(async () => {
  const message = takeLaunchingMessage()
  if (message) (await services()).updateMessageOnReadOnInitApp(message)
})

afterHomeOpened.add(logHomeView)
afterHomeReached.add(async () => (await services()).notifySessionListeners())

/** Deletes the user's notifications at sign-out. If no user was signed in, they are not personal and stay. */
export async function takeNotificationsAway(wasSignedIn: boolean): Promise<void> {
  if (!wasSignedIn) return
  takeLaunchingMessage()
  await (await services()).takeNotificationsAway()
}

afterLeaving.add(takeNotificationsAway)
afterLeaving.add(forgetReviewDate)
afterLeaving.add(forgetChargingTerms)
afterLeaving.add(async () => (await services()).forgetStations())
afterLeaving.add(async () => (await services()).forgetContacts())
afterLeaving.add(async () => (await services()).forgetCarts())
afterLeaving.add(async () => (await services()).deleteAllCopies())
// Tries again when the first attempt could not load the code.
afterHomeReached.add(() => void startServices())

let pages = 0

/**
 * Called for each new page. Android may close the page and open another one while the code keeps running: then the
 * link that opened the new page has to be followed here.
 */
export async function beginPage(): Promise<void> {
  if (++pages > 1) await (await services()).followFirstLink()
}

let starting: Promise<void> | undefined

/** Runs once, unless the code could not be loaded. */
export function startServices(): Promise<void> {
  return (starting ??= whenIdle()
    .then(services)
    .then(({prepareStartUp}) => prepareStartUp())
    .catch(error => {
      log.error('[startServices] error: ', error)
      starting = undefined
    }))
}
