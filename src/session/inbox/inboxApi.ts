import {AppConfig, paths} from '../../network/endpoints'
import type {Json} from '../../network/http'
import {askOperation} from '../../network/operation'
import {sendSignedPost} from '../../network/signedPost'
import {log} from '../../platform/log'
import {lastRecord} from '../lastRecord'
import {nextMoment} from '../moments'
import {rememberPerson} from '../perUser'
import {map} from '../../values/records'
import {inboxState, parseInboxResponse} from './inbox'

const sendMessaging = (tipoTransaccion: string, body: Json) =>
  sendSignedPost(paths.messaging, {tipoTransaccion, body}, {baseUrl: AppConfig.endpoints.peopleBase, showLoader: false})

/** Read is read, here and on the back end; `push` marks a message that was opened from a notification. */
export async function updateMessageOnRead(idMensaje: string, versionMensaje: number, {push = false} = {}) {
  inboxState.markRead(idMensaje)
  void lastRecord.update(record => markReadIn(record, idMensaje))
  await sendMessaging('ACTUALIZA', push ? {idMensaje, tipo: 'PUSH'} : {idMensaje, versionMensaje})
}

/** The next start shows the stored record first: its badge must not come back. */
function markReadIn(record: StoredRecord, idMensaje: string) {
  const message = record.mensajes?.buzon?.find(known => known.idMensaje === idMensaje)
  if (message) message.buzon.leido = '1'
}

type StoredRecord = {mensajes?: {buzon?: {idMensaje: string; buzon: {leido?: string}}[]}}

const attempts = 3

/** Asks for the inbox anew; when three questions bring nothing usable, the known messages stay. */
export async function fetchInAppMessages(): Promise<void> {
  const isSamePerson = rememberPerson()
  for (let left = attempts; left > 0; left--) {
    log.debug(`FETCH MESSAGES ### REINTENTO NUMERO: #${left}`)
    const askedAt = nextMoment()
    const answer = await askOperation(
      paths.messaging,
      'CONSULTA',
      {},
      result => parseInboxResponse(map(result).mensajes),
      {timeout: 10},
    )
    if (!isSamePerson()) return
    if (answer.kind === 'answer') return inboxState.setInboxMessages(answer.data, askedAt)
    if (answer.kind === 'refused') return
  }
}
