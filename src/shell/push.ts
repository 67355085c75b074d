import {resetToRoute} from '@/design/navigation'
import {DeviceBloc} from '@/platform/device'
import {log} from '@/platform/log'
import {messaging} from '@/platform/services/messaging'
import type {PushMessage} from '@/platform/services/pushMessage'
import {userDataState} from '@/session/appState'
import {hasReachedHome} from '@/session/home'
import {keepPushToken, tellPushToken} from '@/session/keys/registerDevice'
import {fetchInAppMessages, updateMessageOnRead} from '@/session/inbox/inboxApi'
import {DeepLinkRouter, doWeHavePendingDynamicLinks, keepForHome, redirectDynamicLink} from '@/session/links'
import {fetchUserRecord} from '@/session/userRecord'
import {afterRefuelling, endOfRefuelling} from '@/features/fuel'

type Data = PushMessage['data']

const maxId = 999_999

/**
 * Returns whether requests are allowed: without a session the back end refuses them, and a refusal restarts the
 * sign-in.
 */
const hasInbox = () => userDataState.isSignedIn

/** Resolves when the user has decided about notifications. The rest goes on in the background. */
export async function setUpPush(platform = messaging): Promise<void> {
  log.debug('User granted permission: ', await platform.askPermission())
  platform.readToken().then(keepToken, error => log.debug('[setUpPush] no token: ', error))
  platform.onMessage(message => void onMessage(message, platform))
  platform.onMessageOpened(message => void onMessageOpenedApp(message))
  platform.onTokenRefresh(keepToken)
  platform
    .onNotificationSelected(payload => void onSelectNotification(payload))
    .catch(error => log.error('[setUpPush] error: ', error))
}

async function keepToken(token: string | undefined) {
  if (!token || token === DeviceBloc.pushToken) return
  await keepPushToken(token)
  if (hasReachedHome()) await registerPushToken()
}

/** Registers the new push token. Called only on home, because a registration during the sign-in would interrupt it. */
export async function registerPushToken(): Promise<void> {
  if (!(await tellPushToken())) resetToRoute('/')
}

async function onMessage({notification, data}: PushMessage, platform: typeof messaging): Promise<void> {
  log.debug('[onMessage] Message: ', data)
  try {
    if (notification?.title || notification?.body)
      await platform.showNotification({
        id: Math.floor(Math.random() * maxId),
        title: notification.title || 'Notificación Dravi',
        body: notification.body ?? '',
        payload: JSON.stringify(data),
      })
  } catch (error) {
    log.debug('[onMessage] Error: ', error)
  }
  await carryOutCommand(data)
}

async function carryOutCommand({comando, url}: Data): Promise<void> {
  if (!hasInbox()) return
  if (comando === 'home_home_recargarMensajeria') await fetchInAppMessages()
  // Home shows the litres of the month, also to users who don't open the receipt.
  if (typeof url === 'string' && url.includes(endOfRefuelling))
    await Promise.all([fetchUserRecord(), afterRefuelling.run()])
}

/** Called when the user taps a notification that the app has shown. */
async function onSelectNotification(payload: string): Promise<void> {
  try {
    const data = JSON.parse(payload) as Data
    if (hasInbox()) markRead(data)
    keepLink(data)
    await doWeHavePendingDynamicLinks('[onSelectNotification]')
  } catch (error) {
    log.error('[onSelectNotification] error: ', error)
  }
}

/** Called when the user taps a notification that the system has shown for the app in the background. */
async function onMessageOpenedApp({data}: PushMessage): Promise<void> {
  log.debug('[onMessageOpenedApp] Message: ', data)
  if (typeof data.url !== 'string') return log.debug('[onMessageOpenedApp] no link')
  await redirectDynamicLink(data.url)
  if (hasInbox()) markRead(data)
  await carryOutCommand(data)
}

/** Handles the push that has started the app. Its link waits until home is reached. */
export function updateMessageOnReadOnInitApp({data}: PushMessage): void {
  log.debug('Initial Remote Message => ', data)
  markRead(data)
  if (typeof data.url === 'string' && data.url) keepForHome(data.url)
}

export const takeNotificationsAway = (platform = messaging) => platform.takeNotificationsAway()

function markRead({idMensaje}: Data) {
  if (typeof idMensaje !== 'string' || !idMensaje) return
  updateMessageOnRead(idMensaje, 0, {push: true}).catch(error => log.error('[updateMessageOnRead] => ', error))
}

function keepLink({url}: Data) {
  if (typeof url === 'string' && url) DeepLinkRouter.pendingLink = url
}
