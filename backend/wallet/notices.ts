/*
 * Leaves a message in a user's inbox and pushes the same text to them, and formats names and
 * amounts for the wallet's texts.
 */
import {randomUUID} from 'node:crypto'
import {pushToUser} from '../platform/push'
import {appLink} from '../server/links'
import type {User} from '../server/users'
import type {World} from '../server/world'

type Notice = {title: string; text: string; path: `/${string}`}

/** Adds a message to the user's mailbox and sends a push notification. */
export function notify(world: World, user: User, {title, text, path}: Notice) {
  // One id goes into both the inbox entry and the push data, so that the two can be matched.
  const id = randomUUID()
  const url = appLink(path)
  user.inbox.unshift({id, place: 'buzon', title, text, url, isRead: false, sentAt: world.clock.now()})
  const data = {url, idMensaje: id, comando: 'home_home_recargarMensajeria'}
  pushToUser(world, user.id, {notification: {title, body: text}, data})
}

export const pesos = (amount: number) => `$${amount.toLocaleString('es-CL')}`
export const fullName = ({name, surname}: User) => `${name} ${surname}`
