import {paths} from '@/network/endpoints'
import {askOperation, done} from '@/network/operation'
import {log} from '@/platform/log'
import {lastRecord} from '../lastRecord'
import {nextSequenceNumber} from '../moments'
import {rememberPerson} from '../perUser'
import {list, map, orUnreadable, record, text} from '@/values/records'
import {inboxState, parseInboxResponse, type InboxAnswer, type InboxMessage} from './inbox'

/** Nobody has asked for the mark, and nobody hears of it: one that is lost goes again with the next answer. */
const sendReadMark = (message: {idMensaje: string; versionMensaje?: number} | {idMensaje: string; tipo: 'PUSH'}) =>
  askOperation(paths.messaging, 'ACTUALIZA', message, done)

/** Read is read, here and on the back end; `push` marks a message that was opened from a notification. */
export async function updateMessageOnRead(idMensaje: string, versionMensaje: number | undefined, {push = false} = {}) {
  inboxState.markRead(idMensaje)
  void lastRecord.update(record => markReadIn(record, idMensaje))
  await sendReadMark(push ? {idMensaje, tipo: 'PUSH'} : {idMensaje, versionMensaje})
}

/** Shows what has come, and tells the back end again what it has not heard of. */
function takeInbox(answer: InboxAnswer, askedAt?: number): InboxMessage[] {
  const unheard = inboxState.setInboxMessages(answer, askedAt)
  for (const {idMensaje, versionMensaje} of unheard) void sendReadMark({idMensaje, versionMensaje})
  return unheard
}

/** The same for a whole record. The next start shows that first: its badge must not come back. */
export function takeInboxOf(record: StoredRecord, askedAt?: number) {
  if (!record.mensajes) return
  for (const {idMensaje} of takeInbox(parseInboxResponse(record.mensajes), askedAt)) markReadIn(record, idMensaje)
}

const storedInbox = orUnreadable(record({buzon: list(record({idMensaje: text, buzon: map}))}), {buzon: []})

function markReadIn({mensajes}: StoredRecord, idMensaje: string) {
  const message = storedInbox(mensajes).buzon.find(known => known.idMensaje === idMensaje)
  if (message) message.buzon.leido = '1'
}

/** As the back end has sent it. */
export type StoredRecord = {mensajes?: unknown}

const attempts = 3

const readAnswer = record({mensajes: parseInboxResponse})

/** Asks for the inbox anew. False when three requests bring nothing usable: the known messages stay. */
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
