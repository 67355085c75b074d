import {afterUnknown, isKnownEnd, makeChange, tellFailure, tellUnknown, type Unmade} from '@/network/change'
import {AppConfig} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askStep, type Answer, type Refused, type Step} from '@/network/operation'
import {saveAccessToken} from '@/session/keys/sessionKeys'
import {perUser} from '@/session/perUser'
import {map, or} from '@/values/records'

type Read<Data> = (step: Step) => Data | Refused

/** Takes a step towards an account that may be repeated, such as having a code sent. */
export const takeStep = <Data>(
  path: string,
  body: Json,
  read: Read<Data>,
  baseUrl = AppConfig.endpoints.securityBase,
): Promise<Answer<Data>> => makeChange(() => askStep(path, body, read, {baseUrl}), 'again')

/** The last request of each step that counts once, while its result is unknown. */
const unknownSteps = perUser(() => new Map<string, string>())

/**
 * Takes a step that uses up a code or creates an account. Once a response was lost, a refusal is no proof any more, also
 * when the user sends the same again: then the result is `lost`, with the back end's words.
 */
export const takeStepOnce: typeof takeStep = async (path, body, read, baseUrl) => {
  const unknown = unknownSteps()
  const request = JSON.stringify(body)
  const response = await takeStep(path, body, read, baseUrl)
  if (isKnownEnd(response)) return response
  const answer = unknown.get(path) === request ? afterUnknown(response) : response
  if (answer.kind === 'lost') unknown.set(path, request)
  else unknown.delete(path)
  return answer
}

/** Sends a request that uses nothing up, so that the first response counts as much as a repeated one. */
export const askOnTheWay = <Data>(path: string, body: Json, read: Read<Data>): Promise<Answer<Data>> =>
  makeChange(() => askStep(path, body, read, {baseUrl: AppConfig.endpoints.securityBase}), 'anyResponse')

/** Returns a text or number as text, and `''` for anything else. */
export const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

export const tokenOf = ({data}: Step) => textOf(data.access_token) || undefined

/** Returns the user that the response names. */
export const userOf = ({data}: Step) => or(map, {})(data.usuario) as Json

/**
 * Stores the token of the last response, which signs the next request. A response without one leaves the earlier token
 * valid.
 */
export async function renewToken(token: string | undefined): Promise<void> {
  if (token) await saveAccessToken(token)
}

/** Title of most refusals. */
export const refusalTitle = '¡Ups! Hay un problema'

/** Returns whether the step itself has refused. A gateway that refuses has not read what the user typed. */
export const saysNo = (answer: Unmade): answer is Refused => answer.kind === 'refused' && !!answer.isOfStep

/** Shows why a step was refused, or that the connection is to blame. `message` stands in for a missing reason. */
export const tellRefusal = (
  answer: Unmade,
  title = '',
  message = 'Revisa lo que ingresaste e inténtalo de nuevo.',
): Promise<void> => tellFailure(answer, saysNo(answer) ? {title, message, button: 'Aceptar'} : {})

/** Shown when a typed code was checked, but nobody knows with which result. */
export const codeUnchecked = {
  whether: 'tu código fue aceptado',
  next: 'Inténtalo de nuevo, y si no funciona, pide otro código.',
}

/** Shown when a code may be on its way. */
export const codeUnknown = {
  whether: 'te enviamos el código',
  next: 'Revisa tu conexión y pídelo otra vez: solo sirve el último que te llegue.',
}

/** Shows why no code was sent, or that nobody knows whether one was. */
export const tellUnsent = (answer: Unmade, title = ''): Promise<void> =>
  answer.kind === 'lost'
    ? tellUnknown(answer, codeUnknown)
    : tellRefusal(answer, title, 'No pudimos enviarte el código. Inténtalo de nuevo.')
