import {map, or, record, text, whole} from '@/values/records'
import type {Call, Feature} from '../server/feature'
import {toTheLetter} from '../server/answerFormat'
import type {Session} from '../server/sessions'
import type {World} from '../server/world'

interface Push {
  notification?: {title: string; body: string}
  data: Record<string, unknown>
}

const path = '/platform/live'
/** Phones send this text until they have a push token. */
const noToken = 'no_push_notification_token'

export const push: Feature = {
  open: {'POST local push': pushFromOutside},
  sockets: {[path]: () => {}},
}

/** Notifies all connected phones, or only those with these ids. Returns their number. */
export function tellPhones(world: World, message: {type: string}, ids?: string[]): number {
  const phones = world.connections.on(path).filter(({query}) => !ids || ids.includes(query.device ?? ''))
  for (const phone of phones) phone.send(toTheLetter(message))
  return phones.length
}

/**
 * Sends a push to the phones on which this user is signed in, unless the app was installed again there. An open app
 * receives it by its WebSocket connection, a closed one by its push token if there is something to show. Returns the
 * number of open apps.
 */
export function pushToUser(world: World, userId: string, message: Push): number {
  const isLast = ({id, deviceId}: Session) => world.devices.find(deviceId)?.sessionId === id
  const phones = world.sessions
    .of(userId)
    .filter(isLast)
    .map(session => session.deviceId)
  const openApps = tellPhones(world, {type: 'push', ...message}, phones)
  if (!message.notification) return openApps
  const listening = new Set([...world.connections.on(path)].map(({query}) => query.device))
  for (const id of phones) {
    const token = world.devices.find(id)?.pushToken ?? noToken
    const {title, body} = message.notification
    if (!listening.has(id) && token !== noToken) world.outbox.send({via: 'push', to: token, text: `${title}: ${body}`})
  }
  return openApps
}

/** Sends a push to the user with the number `phone`, or to all users. */
function pushFromOutside({world, read}: Call) {
  const {phone, notification, data} = read({
    phone: or(whole, undefined),
    notification: or(record({title: text, body: text}), undefined),
    data: or(map, {}),
  })
  const message = {notification, data}
  const user = world.users.withPhone(phone)
  if (user) return {openApps: pushToUser(world, user.id, message)}
  return {openApps: phone === undefined ? tellPhones(world, {type: 'push', ...message}) : 0}
}
