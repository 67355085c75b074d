import {pushToUser} from '../platform/push'
import type {User} from '../server/users'
import type {World} from '../server/world'
import type {InboxMessage} from '.'

type Status = Pick<InboxMessage, 'id' | 'title' | 'text' | 'url'>

/** Replaces the message on home about something that is in progress. */
export function tellStatus(world: World, user: User, status: Status) {
  const others = user.inbox.filter(({id}) => id !== status.id)
  user.inbox = [{...status, place: 'estado', isRead: false, sentAt: world.clock.now()}, ...others]
  renewHome(world, user)
}

export function withdrawStatus(world: World, user: User, id: string) {
  user.inbox = user.inbox.filter(message => message.id !== id)
  renewHome(world, user)
}

/** Has open apps load the messages again. The push shows nothing by itself. */
const renewHome = (world: World, user: User) =>
  void pushToUser(world, user.id, {data: {comando: 'home_home_recargarMensajeria'}})
