import {paths} from '@/network/endpoints'
import {askOperation, done} from '@/network/operation'
import {log} from '@/platform/log'
import {lastRecord} from '../lastRecord'
import {nextSequenceNumber} from '../sequenceNumber'
import {rememberPerson} from '../perUser'
import {list, map, optional, orUnreadable, record, text, whole} from '@/values/records'
import {
  inboxState,
  parseInboxResponse,
  versionOf,
  type InboxAnswer,
  type InboxMessage,
  type MessageVersion,
} from './inbox'

/** Marks a message as read. The result is not awaited: a lost request is repeated after the next response. */
const sendReadMark = (message: {idMensaje: string; versionMensaje?: number} | {idMensaje: string; tipo: 'PUSH'}) =>
  askOperation(paths.messaging, 'ACTUALIZA', message, done)

/**
 * Marks a message as read on the phone and on the back end. `push` is for messages that were opened from a
 * notification.
 */
export async function updateMessageOnRead(idMensaje: string, versionMensaje: number | undefined, {push = false} = {}) {
  // A notification does not tell the version.
  const isMeant = (message: MessageVersion) =>
    message.idMensaje === idMensaje && (push || message.versionMensaje === versionMensaje)
  inboxState.markRead(isMeant)
  void lastRecord.update(record => markReadIn(record, isMeant))
  await sendReadMark(push ? {idMensaje, tipo: 'PUSH'} : {idMensaje, versionMensaje})
}

/** Shows the messages, and repeats the marks that the back end has not received. */
function takeInbox(answer: InboxAnswer, askedAt?: number): InboxMessage[] {
  const unheard = inboxState.setInboxMessages(answer, askedAt)
  for (const {idMensaje, versionMensaje} of unheard) void sendReadMark({idMensaje, versionMensaje})
  return unheard
}

/**
 * Shows the messages in the user's record. Those that were read on this phone are marked in the record, too: the next
 * start shows it, and must not count them as unread.
 */
export function takeInboxOf(record: StoredRecord, askedAt?: number) {
  if (!record.mensajes) return
  const read = new Set(takeInbox(parseInboxResponse(record.mensajes), askedAt).map(versionOf))
  if (read.size) markReadIn(record, message => read.has(versionOf(message)))
}

const storedMessage = record({idMensaje: text, versionMensaje: optional(whole), buzon: map})
const storedInbox = orUnreadable(record({buzon: list(storedMessage)}), {buzon: []})

function markReadIn({mensajes}: StoredRecord, isMeant: (message: MessageVersion) => boolean) {
  for (const message of storedInbox(mensajes).buzon) if (isMeant(message)) message.buzon.leido = '1'
}

/** The record as the back end has sent it. */
export type StoredRecord = {mensajes?: unknown}

const attempts = 3

const readAnswer = record({mensajes: parseInboxResponse})

/** Loads the inbox. Returns `false` when three requests bring no usable response: the known messages stay. */
export async function fetchInAppMessages(): Promise<boolean> {
  const isSamePerson = rememberPerson()
  for (let left = attempts; left > 0; left--) {
    log.debug(`FETCH MESSAGES ### REINTENTO NUMERO: #${left}`)
    const askedAt = nextSequenceNumber()
    const answer = await askOperation(paths.messaging, 'CONSULTA', {}, result => readAnswer(result), {timeout: 10})
    if (!isSamePerson()) return false
    if (answer.kind === 'answer') takeInbox(answer.data.mensajes, askedAt)
    if (answer.kind !== 'lost') return answer.kind === 'answer'
  }
  return false
}
