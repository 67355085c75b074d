import {resetToRoute} from '@/design/navigation'
import {noteRefusedSession} from './credentials'
import {bodyCode, findObject, isServerError, isUnauthorized, parseObject, type HttpAnswer, type Json} from './http'

/** How a response is judged by its HTTP status and its code, before its content is read. */
export type Verdict = {
  kind:
    | 'accepted'
    /** The code in the body is none of the accepted ones. */
    | 'refused'
    /** The response came too late, or is a 408 of the back end itself. */
    | 'late'
    | 'sessionEnded'
    | 'serverError'
    | 'badRequest'
    /** The body has no code, so it does not come from the back end. */
    | 'noCode'
  /** The body, or an empty object. */
  json: Json
}

type Accepted = {
  /** Seconds. With 0 there is no limit. */
  timeout: number
  /** Values of `statusCode` that count as success. All of them when left out. */
  okCodes?: number[]
  /** The HTTP status decides when the body has no code. */
  mayLackCode?: boolean
}

/** Judges statuses and codes for all clients. Throws when the body of a successful response is no object. */
export function judge({status, text}: HttpAnswer, {timeout, okCodes, mayLackCode}: Accepted): Verdict {
  if (timeout > 0 && status === 408) return {kind: 'late', json: {}}
  // A failing server or a proxy may respond with an HTML page, and "204" has no body.
  const json = status >= 400 || !text ? (findObject(text) ?? {}) : parseObject(text)
  if (isUnauthorized(status)) return {kind: 'sessionEnded', json}
  if (isServerError(status)) return {kind: 'serverError', json}
  if (status === 400) return {kind: 'badRequest', json}
  const hasCode = 'statusCode' in json || 'status_code' in json
  if (!hasCode) return {kind: mayLackCode && status < 400 ? 'accepted' : 'noCode', json}
  return {kind: !okCodes || okCodes.includes(bodyCode(json)) ? 'accepted' : 'refused', json}
}

/** Restarts the app, because the back end no longer knows the session and refuses all requests. */
export function startAgain() {
  noteRefusedSession()
  resetToRoute('/')
}
