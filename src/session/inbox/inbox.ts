import {makeAutoObservable, observableRef} from 'mobx'
import {log} from '@/platform/log'
import {hook} from '@/values/hook'
import {
  list,
  map,
  optional,
  or,
  orUnreadable,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
  type Reader,
} from '@/values/records'

const isOne: Reader<boolean> = (value, at) => ['1', 'true'].includes(text(value, at))

const noLink: Record<string, unknown> = {}

const messageContent = record({
  titulo: textOrEmpty,
  leido: or(isOne, false),
  visible: isOne,
  mensaje: textOrEmpty,
  deeplink: or(map, noLink),
})

const messageFrame = record({idMensaje: text, versionMensaje: optional(whole), fechaCreacionUTC: optional(text)})

export type InboxMessage = Read<typeof messageFrame> & {content: Read<typeof messageContent>}
export type MessageVersion = Pick<InboxMessage, 'idMensaje' | 'versionMensaje'>
export type InboxAnswer = {
  /** Messages in the strip on home. */
  estado: InboxMessage[]
  /** Messages in the notification centre. */
  buzon: InboxMessage[]
}

const messageUnder =
  (key: string): Reader<InboxMessage> =>
  (value, at) => ({content: messageContent(map(value, at)[key], `${at}.${key}`), ...messageFrame(value, at)})

export const parseInboxResponse: Reader<InboxAnswer> = record({
  // An unreadable message in the strip on home must not prevent the notification centre from being read.
  estado: orUnreadable(list(messageUnder('mensajeEstado')), []),
  buzon: or(list(messageUnder('buzon')), []),
})

/** Runs when new messages have arrived. Pages update their data, because a message may be about a change. */
export const afterMailboxNews = hook(error => log.error('[setInboxMessages] error => ', error))

class InboxState {
  answer: InboxAnswer = {estado: [], buzon: []}
  /** `false` until the first response: before that, an empty mailbox does not mean that there are no messages. */
  isKnown = false
  private answeredAt = 0

  constructor() {
    makeAutoObservable<this, 'answeredAt'>(this, {answer: observableRef, answeredAt: false}, {autoBind: true})
  }

  get mailboxMessages() {
    return this.answer.buzon
  }

  get unread() {
    return this.mailboxMessages.filter(({content}) => !content.leido).length
  }

  /**
   * Shows the messages of a response, unless a newer one has overtaken it. Messages that were read on this phone stay
   * read. Returns those that the back end still counts as unread.
   */
  setInboxMessages(answer: InboxAnswer, askedAt = 0): InboxMessage[] {
    if (askedAt < this.answeredAt) return []
    this.answeredAt = askedAt
    const known = new Set(this.mailboxMessages.map(versionOf))
    const read = new Set(this.mailboxMessages.filter(({content}) => content.leido).map(versionOf))
    const unheard = answer.buzon.filter(message => !message.content.leido && read.has(versionOf(message)))
    for (const {content} of unheard) content.leido = true
    this.answer = answer
    this.isKnown = true
    if (this.mailboxMessages.some(message => !known.has(versionOf(message)))) void afterMailboxNews.run()
    return unheard
  }

  markRead(isMeant: (message: InboxMessage) => boolean) {
    const read = (message: InboxMessage) =>
      isMeant(message) ? {...message, content: {...message.content, leido: true}} : message
    this.answer = {...this.answer, buzon: this.mailboxMessages.map(read)}
  }

  forget() {
    this.answer = {estado: [], buzon: []}
    this.isKnown = false
    this.answeredAt = 0
  }
}

/** Identifies a message: the back end may list two versions of one. */
export const versionOf = ({idMensaje, versionMensaje}: MessageVersion) => `${idMensaje} ${versionMensaje}`

export const inboxState = new InboxState()
