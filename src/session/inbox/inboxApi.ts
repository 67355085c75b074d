import {AppConfig, paths} from '../../network/endpoints'
import {isUnauthorized, type Json} from '../../network/http'
import {sendSignedPost, type SignedPostOptions} from '../../network/signedPost'
import {log} from '../../platform/log'
import {lastRecord} from '../lastRecord'
import {rememberPerson} from '../perUser'
import {map} from '../../values/records'
import {inboxState, parseInboxResponse} from './inbox'

const sendMessaging = (tipoTransaccion: string, body: Json, options?: SignedPostOptions) =>
  sendSignedPost(
    paths.messaging,
    {tipoTransaccion, body},
    {baseUrl: AppConfig.endpoints.peopleBase, showLoader: false, ...options},
  )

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
  try {
    for (let left = attempts; left > 0; left--) {
      log.debug(`FETCH MESSAGES ### REINTENTO NUMERO: #${left}`)
      const {hasError, statusCode, jsonResponse} = await sendMessaging(
        'CONSULTA',
        {},
        {checkStatus: false, timeout: 10},
      )
      if (isUnauthorized(statusCode) || !isSamePerson()) return
      const answer = (jsonResponse.data ?? {}) as {statusCode?: unknown; data?: unknown}
      if (hasError || statusCode !== 200 || answer.statusCode !== '200') continue
      return inboxState.setInboxMessages(parseInboxResponse(map(answer.data).mensajes))
    }
  } catch (error) {
    log.error('[fetchInAppMessages] error => ', error)
  }
}
