import type {User} from '../server/users'
import type {World} from '../server/world'
import type {InboxMessage} from '.'

type Status = Pick<InboxMessage, 'id' | 'title' | 'text' | 'url'>

/** Replaces the message on home about something that is in progress. */
export function tellStatus({clock}: World, user: User, status: Status) {
  withdrawStatus(user, status.id)
  user.inbox.unshift({...status, place: 'estado', isRead: false, sentAt: clock.now()})
}

export const withdrawStatus = (user: User, id: string) =>
  void (user.inbox = user.inbox.filter(message => message.id !== id))
