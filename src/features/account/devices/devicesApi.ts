import type {ApiRequest} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askStep, refuse, type Refused} from '@/network/operation'
import type {LinkType} from '@/values/enumerations'
import {
  list,
  optional,
  or,
  orUnreadable,
  record,
  text,
  textOrEmpty,
  whole,
  type Read,
  type Reader,
} from '@/values/records'
import {textOf} from '../accountStep'

const linkedSession = record({
  browser: optional(text),
  browser_tag: textOrEmpty,
  id: text,
  ultimaSesion: optional(whole),
})
const linkedConnection = record({
  alias: textOrEmpty,
  id: text,
  datos_compartidos: or(list(text), []),
  icono: textOrEmpty,
})
const linkedAccess = record({sesiones: or(list(linkedSession), []), conexiones: or(list(linkedConnection), [])})

/** A browser that is signed in to this account. `ultimaSesion` is the time of its last use, in seconds since 1970. */
export type LinkedSession = Read<typeof linkedSession>
/** A service of another company that signs the user in with this account. */
export type LinkedConnection = Read<typeof linkedConnection>
export type LinkedAccess = Read<typeof linkedAccess>

/**
 * Sends a request to the sign-in API. A response without a code counts as a refusal if there is a reason in `data`. The
 * `userMessage` beside `data` may belong to a success. Without either, `read` decides, and throws if the response proves
 * nothing.
 */
const ask = <Data>(
  path: string,
  body: Json,
  refuses: (code: number) => boolean,
  read: Reader<Data>,
  call: Partial<ApiRequest> = {},
) =>
  askStep(
    path,
    body,
    (step): Data | Refused => {
      const reason = textOf(step.data.user_message)
      const isRefused = step.data.codigoRespuesta == null ? !!reason : refuses(step.code)
      return isRefused ? refuse(step, reason || step.userMessage) : read(step.sent, 'data')
    },
    {baseUrl: AppConfig.endpoints.loginBase, ...call},
  )

const isNotDone = (code: number) => code !== 1

/**
 * Accepts only a response with a code. After any other one, the list of devices has to show whether the change was
 * made.
 */
const change: Reader<true> = (value, at) => {
  record({codigoRespuesta: whole})(value, at)
  return true
}

export const fetchLinkedAccess = () => ask(paths.linkedTokens, {}, isNotDone, linkedAccess)

export const revokeLinkedAccess = (kind: LinkType, id: string) =>
  ask(paths.revokeLinkedToken, {tipo: kind === 'session' ? 'sesion' : 'conexion', id}, isNotDone, change)

const isUnknown = (code: number) => code === 2

const waitingBrowser = record({navegador: orUnreadable(text, '')})

/** Returns the name of the browser that shows this code, or an empty text. */
export const readQrSession = (qr: string) =>
  ask(
    `${paths.qrSignInSession}?qr=${encodeURIComponent(qr)}`,
    {},
    isUnknown,
    (value, at) => waitingBrowser(value, at).navegador,
    {method: 'GET'},
  )

export const confirmQrSession = (qr: string) => ask(paths.qrSignInSession, {qr}, isUnknown, change)
