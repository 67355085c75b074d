import type {Answer} from './feature'
import {formatAnswer} from './answerFormat'

/** The outer form of every answer; codes are texts. */
export const accepted = (data: object, userMessage?: string): Answer => ({
  statusCode: '200',
  ...(userMessage !== undefined && {userMessage}),
  data,
})

/** The step that the app takes next, as the sign-in and account operations tell it. */
export const step = (codigoRespuesta: number, data: object = {}, userMessage?: string): Answer =>
  accepted({codigoRespuesta, ...data}, userMessage)

/** A channel operation's result. */
export const result = (data: unknown, status_code = '200'): Answer => accepted({status_code, data})

/** A channel operation that was understood and refused. */
export const refused = (userMessage: string, statusCode = '500', data?: unknown): Answer =>
  accepted({status_code: statusCode, user_message: userMessage, ...(data !== undefined && {data})})

/** Ends a call with an HTTP status. */
export class HttpError extends Error {
  constructor(readonly status: number) {
    super(`HTTP ${status}`)
  }
}

/** An answer that is not JSON, or tells something by its HTTP status. */
export class Reply {
  constructor(
    readonly type: string,
    readonly content: string | Buffer,
    readonly status = 200,
    readonly headers: Record<string, string> = {},
  ) {}
}

/** Tells something by its HTTP status. */
export const withStatus = (status: number, answer: object) =>
  new Reply('application/json; charset=utf-8', JSON.stringify(formatAnswer(answer)), status, {
    'Cache-Control': 'no-store',
  })
