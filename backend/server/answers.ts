import type {Answer} from './feature'
import {formatAnswer} from './answerFormat'

/** Returns a successful response, in the outer form that all responses have. Codes are texts. */
export const accepted = (data: object, userMessage?: string): Answer => ({
  statusCode: '200',
  ...(userMessage !== undefined && {userMessage}),
  data,
})

/** A response of the sign-in and account operations, whose code decides the next step. */
export const step = (codigoRespuesta: number, data: object = {}, userMessage?: string): Answer =>
  accepted({codigoRespuesta, ...data}, userMessage)

/** A successful response of a channel operation. */
export const result = (data: unknown, status_code = '200'): Answer => accepted({status_code, data})

/** A refusal of a channel operation. */
export const refused = (userMessage: string, statusCode = '500', data?: unknown): Answer =>
  accepted({status_code: statusCode, user_message: userMessage, ...(data !== undefined && {data})})

/** Ends a request with an HTTP status. */
export class HttpError extends Error {
  constructor(readonly status: number) {
    super(`HTTP ${status}`)
  }
}

/** A response that is not JSON, or whose HTTP status matters. */
export class Reply {
  constructor(
    readonly type: string,
    readonly content: string | Buffer,
    readonly status = 200,
    readonly headers: Record<string, string> = {},
  ) {}
}

export const withStatus = (status: number, answer: object) =>
  new Reply('application/json; charset=utf-8', JSON.stringify(formatAnswer(answer)), status, {
    'Cache-Control': 'no-store',
  })
