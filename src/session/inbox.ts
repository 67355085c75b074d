/*
 * Turns the back end's inbox response into typed messages and keeps the latest one in observable
 * state. `parseInboxResponse` builds the answer, `setInboxMessages` replaces the previous one as a
 * whole, and the unread count is derived from it.
 */
import {makeAutoObservable} from 'mobx'
import {listOrEmpty, map, or, record, text, whole, type Read, type Reader} from '../values/records'

const isOne: Reader<boolean> = (value, at) => text(value, at) === '1'

const messageContent = record({
  titulo: text,
  // A message without the field counts as unread; the check keeps `undefined` away from the text
  // reader.
  leido: (value, at) => value !== undefined && isOne(value, at),
  visible: isOne,
  mensaje: text,
  prioridad: or(whole, null),
  fechaExpiracionLocal: text,
  deeplink: map,
})

const messageFrame = record({
  idMensaje: text,
  versionMensaje: whole,
  origenMensaje: text,
  origenTipoMensaje: text,
  fechaCreacionUTC: text,
  fechaExpiracionUTC: text,
})

export type InboxMessage = Read<typeof messageFrame> & {content: Read<typeof messageContent>}
export type InboxAnswer = {
  /** What the home shows as a strip. */
  estado: InboxMessage[]
  /** What the notification centre lists. */
  buzon: InboxMessage[]
}

/**
 * The content is nested under a key that differs between the two lists, while the frame's fields
 * lie beside it. The path `at` is extended by that key, so it points at the nested object.
 */
const messageUnder =
  (key: string): Reader<InboxMessage> =>
  (value, at) => ({content: messageContent(map(value, at)[key], `${at}.${key}`), ...messageFrame(value, at)})

export const parseInboxResponse: Reader<InboxAnswer> = record({
  estado: listOrEmpty(messageUnder('mensajeEstado')),
  buzon: listOrEmpty(messageUnder('buzon')),
})

class InboxState {
  answer: InboxAnswer = {estado: [], buzon: []}

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get mailboxMessages() {
    return this.answer.buzon
  }

  /**
   * Counts the notification centre only, not the strip on home.
   */
  get unread() {
    return this.mailboxMessages.filter(({content}) => !content.leido).length
  }

  setInboxMessages(answer: InboxAnswer) {
    this.answer = answer
  }

  forget() {
    this.answer = {estado: [], buzon: []}
  }
}

export const inboxState = new InboxState()
