import type {ApiRequest} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askStep, done, refuse, type Refused} from '@/network/operation'
import type {LinkType} from '@/values/enumerations'
import {list, optional, or, record, text, textOrEmpty, whole, type Read} from '@/values/records'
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

/** A browser in which this account is signed in; its last use in seconds. */
export type LinkedSession = Read<typeof linkedSession>
/** A service of somebody else into which this account signs in. */
export type LinkedConnection = Read<typeof linkedConnection>
export type LinkedAccess = Read<typeof linkedAccess>

/** One call of the sign-in API, whose data may lack a code. `refuses` tells which ones say no. */
const ask = <Data>(
  path: string,
  body: Json,
  refuses: (code: number) => boolean,
  read: (data: Json) => Data,
  call: Partial<ApiRequest> = {},
) =>
  askStep(
    path,
    body,
    (step): Data | Refused => {
      const {data} = step
      const isGood = data.codigoRespuesta == null || !refuses(step.code)
      return isGood ? read(data) : refuse(step, textOf(data.user_message))
    },
    {baseUrl: AppConfig.endpoints.loginBase, ...call},
  )

const isNotDone = (code: number) => code !== 1

export const fetchLinkedAccess = () => ask(paths.linkedTokens, {}, isNotDone, linkedAccess)

export const revokeLinkedAccess = (kind: LinkType, id: string) =>
  ask(paths.revokeLinkedToken, {tipo: kind === 'session' ? 'sesion' : 'conexion', id}, isNotDone, done)

const isUnknown = (code: number) => code === 2

/** The name of the browser that shows this code. */
export const readQrSession = (qr: string) =>
  ask(`${paths.qrSignInSession}?qr=${encodeURIComponent(qr)}`, {}, isUnknown, data => textOf(data.navegador), {
    method: 'GET',
  })

export const confirmQrSession = (qr: string) => ask(paths.qrSignInSession, {qr}, isUnknown, done)
