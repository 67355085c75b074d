import {getDeviceId} from '../device'
import {onLiveMessage} from './live'
import type {LocalNotification, PushMessage} from './pushMessage'
import {showBanner, takeBannersAway} from './notificationBanner'

let select: (payload: string) => void = () => {}

/** Push messages, and notifications that the app shows itself: in a browser as banners over the app. */
export const messaging = {
  askPermission: async (): Promise<string> => 'granted',

  /** The WebSocket connection identifies this browser by its device id. */
  readToken: async (): Promise<string | undefined> => `live-${getDeviceId()}`,

  onTokenRefresh(_listener: (token: string) => void) {},

  onMessage(listener: (message: PushMessage) => void) {
    onLiveMessage('push', ({notification, data}) => listener({notification, data} as PushMessage))
  },

  onMessageOpened(_listener: (message: PushMessage) => void) {},

  async onNotificationSelected(listener: (payload: string) => void): Promise<void> {
    select = listener
  },

  async showNotification({title, body, payload}: LocalNotification): Promise<void> {
    showBanner(title, body, () => select(payload))
  },

  takeNotificationsAway: async () => takeBannersAway(),
}
