import * as Notifications from 'expo-notifications'
import {Platform} from 'react-native'
import {hasLaunched, localPayload, messageOf} from './launchingMessage'
import {onLiveMessage} from './live'
import type {LocalNotification, PushMessage} from './pushMessage'

const channel = '1234'
const isIos = Platform.OS === 'ios'

const isRemote = ({request}: Notifications.Notification) => localPayload(request.content.data) === undefined

/** Push messages, and notifications that the app shows itself. */
export const messaging = {
  /** Prompts for the permission, and lets the system show notifications while the app is open. */
  async askPermission(): Promise<string> {
    const {status} = await Notifications.requestPermissionsAsync()
    Notifications.setNotificationHandler({
      handleNotification: async notification => {
        const isShown = isIos || !isRemote(notification)
        return {shouldShowBanner: isShown, shouldShowList: isShown, shouldPlaySound: isShown, shouldSetBadge: isShown}
      },
    })
    return status
  },

  async readToken(): Promise<string | undefined> {
    return String((await Notifications.getDevicePushTokenAsync()).data) || undefined
  },

  onTokenRefresh(listener: (token: string) => void) {
    Notifications.addPushTokenListener(({data}) => listener(String(data)))
  },

  /** Calls the listener for messages that arrive while the app is open. */
  onMessage(listener: (message: PushMessage) => void) {
    onLiveMessage('push', ({notification, data}) => listener({notification, data} as PushMessage))
    Notifications.addNotificationReceivedListener(notification => {
      if (!isRemote(notification)) return
      const message = messageOf(notification)
      // iOS has already shown the notification; Android leaves that to an open app.
      listener(isIos ? {data: message.data} : message)
    })
  },

  /**
   * Calls the listener when the user taps a notification that arrived while the app was closed or in the background.
   */
  onMessageOpened(listener: (message: PushMessage) => void) {
    onTap(notification => isRemote(notification) && listener(messageOf(notification)))
  },

  /** Calls the listener with the payload when the user taps a notification of the app itself. */
  async onNotificationSelected(listener: (payload: string) => void): Promise<void> {
    onTap(notification => {
      const payload = localPayload(notification.request.content.data)
      if (payload !== undefined) listener(payload)
    })
    await Notifications.setNotificationChannelAsync(channel, {
      name: 'Android Channel',
      description: 'Default Android Channel for notifications',
      importance: Notifications.AndroidImportance.MAX,
    })
  },

  async showNotification({id, title, body, payload}: LocalNotification): Promise<void> {
    await Notifications.scheduleNotificationAsync({
      identifier: String(id),
      content: {title, body, data: {localPayload: payload}, priority: Notifications.AndroidNotificationPriority.HIGH},
      trigger: isIos ? null : {channelId: channel},
    })
  },

  async takeNotificationsAway(): Promise<void> {
    await Notifications.dismissAllNotificationsAsync()
  },
}

function onTap(listener: (notification: Notifications.Notification) => void) {
  Notifications.addNotificationResponseReceivedListener(({notification}) => {
    // The tap that started the app is handled after sign-in (`takeLaunchingMessage`).
    if (!hasLaunched(notification)) listener(notification)
  })
}
