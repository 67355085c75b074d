/*
 * Keeps the messages of each user and sends them as two lists, both in the user record and in
 * answer to a channel call. Both ways go through `messagesOf`, which selects by place and drops
 * outdated messages, and then `toWire`, which gives them the keys of the protocol. Marking a
 * message as read changes the object stored in `user.inbox`, so the next answer of either way
 * shows it.
 */
import {or, text, whole} from '@/values/records'
import {isValid, welcomeCoffee} from '../loyalty'
import {accepted} from '../server/answers'
import {day, dateTime, seconds} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {appLink} from '../server/links'
import type {World} from '../server/world'

/** "estado" messages appear on home, "buzon" messages in the notification centre. */
export interface InboxMessage {
  id: string
  place: 'estado' | 'buzon'
  title: string
  text: string
  url: string
  isRead: boolean
  /**
   * Milliseconds on the world's clock, which can be moved and so may differ from real time.
   */
  sentAt: number
  /** Returns whether the message is still up to date. Outdated messages are no longer sent. */
  isTrue?: (now: number) => boolean
}

declare module '../server/users' {
  interface User {
    inbox: InboxMessage[]
  }
}

export default {
  channels: {'telefono/personas/mensajeriainput': {CONSULTA: getInbox, ACTUALIZA: markRead}},
  newUser: () => ({inbox: []}),
  userRecord: call => ({mensajes: messagesOf(call)}),
  seed,
} satisfies Feature

function getInbox(call: UserCall) {
  return accepted({statusCode: '200', data: {mensajes: messagesOf(call)}})
}

/** Marks a message as read. Only messages that were opened in the inbox have a version, not those of a push. */
function markRead({user, read}: UserCall) {
  const {idMensaje} = read({idMensaje: text, versionMensaje: or(whole, 0)})
  const message = user.inbox.find(({id}) => id === idMensaje)
  if (message) message.isRead = true
  // An unknown id changes nothing. The 404 is a value inside the answer; no error is thrown.
  return accepted({statusCode: message ? '200' : '404', data: {}})
}

function messagesOf({user, now}: UserCall) {
  // `key` names the property that holds the content of a message. A message without `isTrue` gives
  // undefined, not false, and therefore stays in the list.
  const told = (place: InboxMessage['place'], key: string) =>
    user.inbox
      .filter(message => message.place === place && message.isTrue?.(now()) !== false)
      .map(message => toWire(message, key))
  return {estado: told('estado', 'mensajeEstado'), buzon: told('buzon', 'buzon')}
}

function toWire(message: InboxMessage, contentKey: string) {
  // This date is only told to the app: `messagesOf` doesn't filter by it.
  const expiresAt = message.sentAt + 60 * day
  return {
    [contentKey]: {
      titulo: message.title,
      leido: message.isRead ? '1' : '0',
      visible: '1',
      mensaje: message.text,
      prioridad: 1,
      fechaExpiracionLocal: dateTime(expiresAt),
      deeplink: {url: message.url},
    },
    idMensaje: message.id,
    versionMensaje: 1,
    origenMensaje: 'DRAVI',
    origenTipoMensaje: 'CAMPANA',
    fechaCreacionUTC: seconds(message.sentAt),
    fechaExpiracionUTC: seconds(expiresAt),
  }
}

function seed({people, clock}: World) {
  const message = (id: string, daysAgo: number, title: string, body: string, path: `/${string}`, isRead = false) => ({
    id,
    place: 'buzon' as const,
    title,
    text: body,
    url: appLink(path),
    isRead,
    sentAt: clock.now() - daysAgo * day,
  })
  people.ana.inbox = [
    {
      ...message('estado-1', 0, 'Tienes un cupón por vencer', 'Úsalo en Tindra antes de que venza.', '/cupones'),
      place: 'estado',
      // Checked anew for each answer, against the coupons of that moment. Once the clock passes
      // the five days of Ana's coffee coupon, home stops mentioning it.
      isTrue: now =>
        people.ana.coupons.some(coupon => coupon.TituloCupon === welcomeCoffee.title && isValid(coupon, now)),
    },
    message('aviso-1', 0, 'Nuevo cupón disponible', 'Un café de regalo te espera en Tindra.', '/cupones'),
    message('aviso-2', 1, 'Completa tu misión', 'Te falta una carga para ganar 500 puntos Brio.', '/misiones'),
    message('aviso-3', 3, 'Paga tus cuentas', 'Luz, agua y más, sin salir de la app.', '/pagodecuentas', true),
    message('aviso-4', 12, 'Carga tu zez!', 'Ahora tu tarjeta se puede cargar sola cada noche.', '/zez', true),
  ]
  people.bruno.inbox = [
    message('aviso-5', 2, 'Activa Orvel Pay', 'Paga, transfiere y divide gastos con tu teléfono.', '/orvelpayhome'),
  ]
}
