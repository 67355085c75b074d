import {AppConfig, paths} from '../../../network/endpoints'
import {isUnauthorized, type Json} from '../../../network/http'
import {sendSignedPost} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import type {LinkType} from '../../../values/enumerations'
import {listOrEmpty, map, record, text, whole, type Read} from '../../../values/records'
import {textOf} from '../accountCall'

const linkedSession = record({browser: text, browser_tag: text, id: text, ultimaSesion: whole})
const linkedConnection = record({alias: text, id: text, datos_compartidos: listOrEmpty(text), icono: text})
const linkedAccess = record({sesiones: listOrEmpty(linkedSession), conexiones: listOrEmpty(linkedConnection)})

/** A browser in which this account is signed in; its last use in seconds. */
export type LinkedSession = Read<typeof linkedSession>
/** A service of somebody else into which this account signs in. */
export type LinkedConnection = Read<typeof linkedConnection>
export type LinkedAccess = Read<typeof linkedAccess>

/** The message is empty when the person has been told already. */
export type SignInApiError = {message: string; isSignedOut?: boolean}
type SignInApiResult<T> = {value: T; error?: undefined} | {error: SignInApiError; value?: undefined}

const failureText = '😕 Lo sentimos, ha ocurrido un error, por favor revisa tu conexión'

const failed = (message = '') => ({error: {message}})

/** `read` gets the answer's "data", if it has any. */
async function call<T>(
  path: string,
  body: Json,
  read: (data: Json | undefined) => SignInApiResult<T>,
  method: 'GET' | 'POST' = 'POST',
): Promise<SignInApiResult<T>> {
  const {hasError, statusCode, jsonResponse} = await sendSignedPost(path, body, {
    method,
    baseUrl: AppConfig.endpoints.loginBase,
    errorMessage: failureText,
  })
  if (isUnauthorized(statusCode)) return {error: {message: '', isSignedOut: true}}
  if (hasError) return failed()
  try {
    return read(jsonResponse.data === undefined ? undefined : map(jsonResponse.data))
  } catch (error) {
    log.debug('Error validando sesion con qr. Error => ', error)
    return failed()
  }
}

const isRefused = (data: Json | undefined) => (data?.codigoRespuesta ?? 1) !== 1

export const fetchLinkedAccess = () =>
  call<LinkedAccess>(paths.linkedTokens, {}, data =>
    isRefused(data) ? failed(failureText) : {value: linkedAccess(data)},
  )

export const revokeLinkedAccess = (kind: LinkType, id: string) =>
  call<'Ok'>(paths.revokeLinkedToken, {tipo: kind === 'session' ? 'sesion' : 'conexion', id}, data =>
    isRefused(data) ? failed(failureText) : {value: 'Ok'},
  )

/** The name of the browser that shows this code. */
export const readQrSession = (qr: string) =>
  call<string>(
    `${paths.qrSignInSession}?qr=${encodeURIComponent(qr)}`,
    {},
    data => {
      if (!data) return failed()
      if (data.codigoRespuesta === 2) return failed(textOf(data.user_message))
      return {value: textOf(data.navegador)}
    },
    'GET',
  )

export const confirmQrSession = (qr: string) =>
  call<'Ok'>(paths.qrSignInSession, {qr}, data =>
    data?.codigoRespuesta === 2 ? failed('error session') : {value: 'Ok'},
  )
