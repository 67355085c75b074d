import {getLastNotificationResponse, type Notification} from 'expo-notifications'
import type {PushMessage} from './pushMessage'

/** The push whose tap started the app, also where the app itself had shown it. */
export function launchingMessage(): PushMessage | undefined {
  const response = getLastNotificationResponse()
  return response ? messageOf(response.notification) : undefined
}

export function messageOf({request}: Notification): PushMessage {
  const {title, body, data} = request.content
  const payload = localPayload(data)
  return {
    notification: {title: title ?? undefined, body: body ?? undefined},
    data: payload === undefined ? (data ?? {}) : (JSON.parse(payload) as Record<string, unknown>),
  }
}

/** Tells the notifications that the app shows itself from those of the system. */
export function localPayload(data: Record<string, unknown> | undefined): string | undefined {
  return typeof data?.localPayload === 'string' ? data.localPayload : undefined
}
