import {getLastNotificationResponse, type Notification} from 'expo-notifications'
import type {PushMessage} from './pushMessage'

const launching = getLastNotificationResponse()?.notification
let isTaken = false

/** Returns the push message whose tap started the app, once. Includes notifications that the app itself has shown. */
export function takeLaunchingMessage(): PushMessage | undefined {
  if (!launching || isTaken) return undefined
  isTaken = true
  return messageOf(launching)
}

export const hasLaunched = ({request}: Notification) => request.identifier === launching?.request.identifier

export function messageOf({request}: Notification): PushMessage {
  const {title, body} = request.content
  const data = dataOf(request)
  const payload = localPayload(data)
  return {
    notification: {title: title ?? undefined, body: body ?? undefined},
    data: payload === undefined ? (data ?? {}) : (JSON.parse(payload) as Record<string, unknown>),
  }
}

/** iOS keeps the data of a push message in `trigger.payload`. */
function dataOf({content, trigger}: Notification['request']): Record<string, unknown> | undefined {
  const isPush = trigger !== null && 'type' in trigger && trigger.type === 'push'
  return (isPush ? trigger.payload : undefined) ?? content.data
}

/** Returns the payload of a notification that the app has shown itself, or `undefined` for one of the system. */
export function localPayload(data: Record<string, unknown> | undefined): string | undefined {
  return typeof data?.localPayload === 'string' ? data.localPayload : undefined
}
