import {showAlert, showUnexpectedError} from '../../design/dialogs'
import type {Json} from '../../network/http'
import {sendSignedPost, type SignedPostOptions} from '../../network/signedPost'
import {log} from '../../platform/log'
import {saveAccessToken} from '../../session/keys/sessionKeys'
import {real} from '../../values/records'

export type AccountCallError = {
  /** Empty when the server refused; otherwise the status of a failure that the person has already been told of. */
  statusCode: string
  code: number
  title: string
  message: string
  cause?: Error
  remainingAttempts: number
}

export type AccountCallResult<T> = {data: T; error?: undefined} | {error: AccountCallError; data?: undefined}

export type AccountAnswer = {
  /** "codigoRespuesta": which way the flow goes on. */
  code: number
  data: Json
  userMessage: string
}

type Refusal = {refusal: Partial<AccountCallError>}

/** What a reader of an answer returns when the server said no. */
export const refused = (details: Partial<AccountCallError>): Refusal => ({refusal: details})

const failure = (statusCode: string, cause?: Error): {error: AccountCallError} => ({
  error: {statusCode, code: 0, title: '', message: '', remainingAttempts: 0, cause},
})

/** One operation of the account: `read` makes its data of the answer, or tells why it was refused. */
export async function accountCall<T extends object>(
  path: string,
  body: Json,
  read: (answer: AccountAnswer) => T | Refusal,
  options?: SignedPostOptions,
): Promise<AccountCallResult<T>> {
  const response = await sendSignedPost(path, body, options)
  if (response.hasError) return failure(String(response.statusCode), response.exception)
  try {
    const {statusCode, data, userMessage} = response.jsonResponse
    if (statusCode !== '200') return failure(textOf(statusCode) || '500', new Error('status code != "200"'))
    const content = (data ?? {}) as Json
    const result = read({
      // Only who goes by it needs it.
      get code() {
        return real(content.codigoRespuesta, 'codigoRespuesta')
      },
      data: content,
      userMessage: textOf(userMessage),
    })
    if (!('refusal' in result)) return {data: result}
    return {error: {...failure('').error, ...result.refusal}}
  } catch (error) {
    // The call itself went well, so that nobody has said anything yet.
    if (options?.checkStatus !== false) await showUnexpectedError()
    return failure('500', error as Error)
  }
}

/** A text of the answer, or an empty one. */
export const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

export const tokenOf = ({data}: AccountAnswer) => textOf(data.access_token) || undefined

/** Whom the answer speaks of. */
export const userOf = ({data}: AccountAnswer) => (data.usuario ?? {}) as Json

/** The next call is signed with the token of the last answer; one without leaves the earlier token good. */
export async function renewToken(token: string | undefined): Promise<void> {
  if (token) await saveAccessToken(token)
}

/** Shows why the server refused; of any other failure the person knows already. */
export async function showRefusal(error: AccountCallError, onClosed?: () => void): Promise<void> {
  if (error.statusCode) return log.debug(`[account] failed with ${error.statusCode}`, error.cause?.message)
  await showAlert({
    kind: 'error',
    title: error.title,
    message: error.message,
    primaryLabel: 'Aceptar',
    onPrimary: onClosed,
  })
}
