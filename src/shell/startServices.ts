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
 * Links, pushes, reports and remote configuration: nothing of it is needed for the first screen, so it is loaded in
 * one piece beside it.
 */
const services = () => import('./services')

DeepLinkRouter.follow = async link => (await services()).followLink(link)
ScanRouter.handlers = async () => (await services()).scans

afterSignIn.add(async () => {
  const message = takeLaunchingMessage()
  if (message) (await services()).updateMessageOnReadOnInitApp(message)
})

afterHomeOpened.add(logHomeView)
afterHomeReached.add(async () => (await services()).notifySessionListeners())

/** What was sent to one person is not for the next. What has reached a phone without an owner is for everybody. */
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
// Once more for a browser that could not load them when it began.
afterHomeReached.add(() => void startServices())

let pages = 0

/** Android may end the app's page and begin another, while all else lives on: nobody else tells of its link. */
export async function beginPage(): Promise<void> {
  if (++pages > 1) await (await services()).followFirstLink()
}

let starting: Promise<void> | undefined

/** Once in the life of the app, unless it could not be loaded. */
export function startServices(): Promise<void> {
  return (starting ??= whenIdle()
    .then(services)
    .then(({prepareStartUp}) => prepareStartUp())
    .catch(error => {
      log.error('[startServices] error: ', error)
      starting = undefined
    }))
}
