import {makeChange, tellFailure, tellUnknown, type Unmade} from '@/network/change'
import {AppConfig} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askStep, type Answer, type Refused, type Step} from '@/network/operation'
import {saveAccessToken} from '@/session/keys/sessionKeys'
import {looseMap as map, or} from '@/values/records'

/**
 * A step towards an account or into it. Whoever has not heard the answer takes it again: the back end knows a code or an
 * account for a while after it has taken them.
 */
export const takeStep = <Data>(
  path: string,
  body: Json,
  read: (step: Step) => Data | Refused,
  baseUrl = AppConfig.endpoints.securityBase,
): Promise<Answer<Data>> => makeChange(() => askStep(path, body, read, {baseUrl}), 'again')

/** A text of the answer, or an empty one. */
export const textOf = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

export const tokenOf = ({data}: Step) => textOf(data.access_token) || undefined

/** Whom the answer speaks of. */
export const userOf = ({data}: Step) => or(map, {})(data.usuario) as Json

/** The next call is signed with the token of the last answer; one without leaves the earlier token good. */
export async function renewToken(token: string | undefined): Promise<void> {
  if (token) await saveAccessToken(token)
}

/** Over most refusals. */
export const refusalTitle = '¡Ups! Hay un problema'

/** The step itself says no. Whom a gateway did not let in has heard nothing of what they typed. */
export const saysNo = (answer: Unmade): answer is Refused => answer.kind === 'refused' && !!answer.isOfStep

/** Tells why somebody comes no further, or that the line is to blame. */
export const tellRefusal = (answer: Unmade, title = ''): Promise<void> =>
  tellFailure(answer, saysNo(answer) ? {title, button: 'Aceptar'} : {})

/** What is said of a code that may be on its way. */
export const codeUnknown = {
  whether: 'te enviamos el código',
  next: 'Revisa tu conexión y pídelo otra vez: solo sirve el último que te llegue.',
}

/** The same for who has asked for a code. */
export const tellUnsent = (answer: Unmade, title = ''): Promise<void> =>
  answer.kind === 'lost' ? tellUnknown(answer, codeUnknown) : tellRefusal(answer, title)
