/*
 * Holds the rules for inbox messages: which ones a filter shows, in what order, when they were
 * sent, and what opening one does. The screen, the card and the filter picker share them.
 */
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import type {InboxMessage} from '@/session/inbox/inbox'
import {updateMessageOnRead} from '@/session/inbox/inboxApi'
import {redirectDynamicLink} from '@/session/links'

export type NotificationFilter = 'date' | 'seen' | 'notSeen'

/** In the order in which the wheel shows them. */
export const notificationFilters: {value: NotificationFilter; label: string}[] = [
  {value: 'date', label: 'Fecha'},
  {value: 'seen', label: 'Leído'},
  {value: 'notSeen', label: 'No leído'},
]

/** Returns the newest message first. */
export function filterMailboxMessages(filter: NotificationFilter, mailbox: InboxMessage[]): InboxMessage[] {
  // `filter` makes a new array, so the sort, which works in place, leaves the mailbox untouched.
  return mailbox
    .filter(({content}) => filter === 'date' || content.leido === (filter === 'seen'))
    .sort((one, other) => secondsOf(other) - secondsOf(one))
}

/**
 * A missing or unreadable time becomes 0. Such a message sorts last, and `sentAt` gives no date
 * for it.
 */
const secondsOf = ({fechaCreacionUTC}: InboxMessage) => Number(fechaCreacionUTC) || 0

/** Returns when a message was sent, or `undefined` without a valid time. */
export function sentAt(message: InboxMessage): Date | undefined {
  const seconds = secondsOf(message)
  return seconds ? new Date(seconds * 1000) : undefined
}

export async function openMailboxMessage({idMensaje, versionMensaje, content}: InboxMessage): Promise<void> {
  firebaseGenericTag('centroNotificacion_aperturaNotificacion', {id_equipo: getDeviceId()})
  // The read mark is not awaited, so the link opens without delay, and a failure is only logged.
  if (!content.leido)
    updateMessageOnRead(idMensaje, versionMensaje).catch(error => log.error('[updateMessageOnRead] => ', error))
  const {url} = content.deeplink
  if (typeof url === 'string' && url) await redirectDynamicLink(url)
}
