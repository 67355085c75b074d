import {AppConfig, paths} from '../network/endpoints'
import {sendSignedPost, type Json, type SignedPostOptions} from '../network/signedPost'
import {log} from '../platform/log'
import {rememberPerson} from './perUser'
import {map} from '../values/records'
import {inboxState, parseInboxResponse} from './inbox'

const sendMessaging = (tipoTransaccion: string, body: Json, options?: SignedPostOptions) =>
  sendSignedPost(
    paths.messaging,
    {tipoTransaccion, body},
    {baseUrl: AppConfig.endpoints.peopleBase, showLoader: false, ...options},
  )

/** The back end keeps what has been read; `push` marks a message that was opened from a notification. */
export async function updateMessageOnRead(idMensaje: string, versionMensaje: number, {push = false} = {}) {
  await sendMessaging('ACTUALIZA', push ? {idMensaje, tipo: 'PUSH'} : {idMensaje, versionMensaje})
}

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
      if (!isSamePerson()) return
      const answer = (jsonResponse.data ?? {}) as {statusCode?: unknown; data?: unknown}
      if (hasError || statusCode !== 200 || answer.statusCode !== '200') continue
      return inboxState.setInboxMessages(parseInboxResponse(map(answer.data).mensajes))
    }
  } catch (error) {
    log.error('[fetchInAppMessages] error => ', error)
  }
}
