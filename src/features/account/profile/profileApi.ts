import {AppConfig, paths} from '../../../network/endpoints'
import {isUnauthorized, type Json} from '../../../network/http'
import {sendSignedPost} from '../../../network/signedPost'
import {textOf} from '../accountCall'

type ProfileChanges = {nombre: string; apellido: string; fechaNacimiento?: string; genero?: number}

/** Whether the back end has kept the changes. */
export async function sendProfile(changes: ProfileChanges): Promise<'saved' | 'failed' | 'signedOut'> {
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(paths.user, changes, {
    method: 'PUT',
    checkStatus: false,
  })
  if (isUnauthorized(statusCode)) return 'signedOut'
  return !hasError && jsonResponse.statusCode === '200' ? 'saved' : 'failed'
}

type MailAnswer = {
  hasFailed: boolean
  /** The session has ended, and the person is on the way to a new one. */
  isSignedOut: boolean
  isAccepted: boolean
  /** "codigoRespuesta"; nothing when the answer says nothing about the code. */
  code?: unknown
  userMessage: string
}

async function postMail(path: string, body: Json): Promise<MailAnswer> {
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(path, body, {
    baseUrl: AppConfig.endpoints.peopleBase,
    checkStatus: false,
  })
  const data = jsonResponse.data as {codigoRespuesta?: unknown} | undefined
  return {
    hasFailed: hasError,
    isSignedOut: isUnauthorized(statusCode),
    isAccepted: jsonResponse.statusCode === '200',
    code: data?.codigoRespuesta,
    userMessage: textOf(jsonResponse.userMessage),
  }
}

/** Has a code sent to an address. */
export const requestMailCode = (mail: string) => postMail(paths.changeMail, {mail})

export const sendMailCode = (code: string) => postMail(paths.validateMail, {validacionMail: code})
