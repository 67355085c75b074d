import {afterUnknown, isSignedOutOrCancelled, makeChange, tellFailure, tellUnknown, type Unmade} from '@/network/change'
import {AppConfig} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askStep, type Answer, type Refused, type Step} from '@/network/operation'
import {saveAccessToken} from '@/session/keys/sessionKeys'
import {perUser} from '@/session/perUser'
import {map, or} from '@/values/records'

type Read<Data> = (step: Step) => Data | Refused

/** Sends a request of sign-in, registration or recovery that can be repeated, for example one for a new code. */
export const takeStep = <Data>(
  path: string,
  body: Json,
  read: Read<Data>,
  baseUrl = AppConfig.endpoints.securityBase,
): Promise<Answer<Data>> => makeChange(() => askStep(path, body, read, {baseUrl}), 'again')

/** By path: the last request of `takeStepOnce` whose result is unknown. */
const unknownSteps = perUser(() => new Map<string, string>())

/**
 * Sends a request that uses up a code or creates an account. After a lost response, a refusal of the same request may
 * only mean that the first one has succeeded. The result is then `lost`, with the back end's message.
 */
export const takeStepOnce: typeof takeStep = async (path, body, read, baseUrl) => {
  const unknown = unknownSteps()
  const request = JSON.stringify(body)
  const response = await takeStep(path, body, read, baseUrl)
  if (isSignedOutOrCancelled(response)) return response
  const answer = unknown.get(path) === request ? afterUnknown(response) : response
  if (answer.kind === 'lost') unknown.set(path, request)
  else unknown.delete(path)
  return answer
}

/**
 * Sends an idempotent request: a repetition has the same result, so that a refusal counts even after a lost response.
 */
export const takeIdempotentStep = <Data>(path: string, body: Json, read: Read<Data>): Promise<Answer<Data>> =>
  makeChange(() => askStep(path, body, read, {baseUrl: AppConfig.endpoints.securityBase}), 'anyResponse')

/** Returns a text or number as text, and `''` for anything else. */
export const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

export const tokenOf = ({data}: Step) => textOf(data.access_token) || undefined

/** Returns the user's data from the response. */
export const userOf = ({data}: Step) => or(map, {})(data.usuario) as Json

/**
 * Stores the access token of a response, which signs the next request. If the response has none, the earlier token
 * stays valid.
 */
export async function renewToken(token: string | undefined): Promise<void> {
  if (token) await saveAccessToken(token)
}

/** Title of most messages about refused requests. */
export const refusalTitle = '¡Ups! Hay un problema'

/** Returns whether the operation itself has refused. When a gateway refuses, nobody has checked what the user typed. */
export const saysNo = (answer: Unmade): answer is Refused => answer.kind === 'refused' && !!answer.isOfStep

/**
 * Shows why a request was refused, or that the connection has failed. `message` is used when the back end gives no
 * reason.
 */
export const tellRefusal = (
  answer: Unmade,
  title = '',
  message = 'Revisa lo que ingresaste e inténtalo de nuevo.',
): Promise<void> => tellFailure(answer, saysNo(answer) ? {title, message, button: 'Aceptar'} : {})

/** Texts for a typed code whose check had no response. */
export const codeUnchecked = {
  whether: 'tu código fue aceptado',
  next: 'Inténtalo de nuevo, y si no funciona, pide otro código.',
}

/** Texts for a requested code that may be on its way, because the request had no response. */
export const codeUnknown = {
  whether: 'el código se envió',
  next: 'Revisa tu conexión y pídelo otra vez: solo sirve el último que te llegue.',
}

/** Shows why no code was sent, or that it is unknown whether one was. */
export const tellUnsent = (answer: Unmade, title = ''): Promise<void> =>
  answer.kind === 'lost'
    ? tellUnknown(answer, codeUnknown)
    : tellRefusal(answer, title, 'No pudimos enviarte el código. Inténtalo de nuevo.')
