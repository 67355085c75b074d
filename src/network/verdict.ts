import {resetToRoute} from '@/design/navigation'
import {bodyCode, findObject, isServerError, isUnauthorized, parseObject, type HttpAnswer, type Json} from './http'

/** What an answer says, before anybody reads what it is about. */
export type Verdict = {
  kind:
    | 'accepted'
    /** The body's own code is none of the accepted ones. */
    | 'refused'
    /** It did not come in time; a back end that says so itself is no better. */
    | 'late'
    | 'sessionEnded'
    | 'serverError'
    | 'badRequest'
    /** The body has no code: it is not one of ours. */
    | 'noCode'
  /** The body, as far as there is one. */
  json: Json
}

type Accepted = {
  /** Seconds; without a limit no answer is late. */
  timeout: number
  /** Values of the body's "statusCode" that count as success; without them any does. */
  okCodes?: number[]
  /** The HTTP status stands for a code that is not there. */
  mayLackCode?: boolean
}

/** One reading of statuses and codes for every client. Throws where a body that counts is no object. */
export function judge({status, text}: HttpAnswer, {timeout, okCodes, mayLackCode}: Accepted): Verdict {
  if (timeout > 0 && status === 408) return {kind: 'late', json: {}}
  // A failing server, or a proxy before it, may answer with a page instead; "204" comes without a word.
  const json = status >= 400 || !text ? (findObject(text) ?? {}) : parseObject(text)
  if (isUnauthorized(status)) return {kind: 'sessionEnded', json}
  if (isServerError(status)) return {kind: 'serverError', json}
  if (status === 400) return {kind: 'badRequest', json}
  if (!('statusCode' in json)) return {kind: mayLackCode && status < 400 ? 'accepted' : 'noCode', json}
  return {kind: !okCodes || okCodes.includes(bodyCode(json)) ? 'accepted' : 'refused', json}
}

/**
 * The back end no longer knows this session, so nothing that needs it can succeed: the app begins anew. Only the wallet's
 * client does not come here: its own session may be the one that has ended.
 */
export const startAgain = () => resetToRoute('/')
