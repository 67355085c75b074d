import type {ApiRequest} from '@/network/apiClient'
import {AppConfig, paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askStep, done, refuse, type Refused} from '@/network/operation'
import type {LinkType} from '@/values/enumerations'
import {listOrEmpty, record, text, whole, type Read} from '@/values/records'
import {textOf} from '../accountStep'

const linkedSession = record({browser: text, browser_tag: text, id: text, ultimaSesion: whole})
const linkedConnection = record({alias: text, id: text, datos_compartidos: listOrEmpty(text), icono: text})
const linkedAccess = record({sesiones: listOrEmpty(linkedSession), conexiones: listOrEmpty(linkedConnection)})

/** A browser in which this account is signed in; its last use in seconds. */
export type LinkedSession = Read<typeof linkedSession>
/** A service of somebody else into which this account signs in. */
export type LinkedConnection = Read<typeof linkedConnection>
export type LinkedAccess = Read<typeof linkedAccess>

/** One call of the sign-in API: without a code of its own an answer is a good one, but it has to say something. */
const ask = <Data>(path: string, body: Json, read: (data: Json) => Data, call: Partial<ApiRequest> = {}) =>
  askStep(
    path,
    body,
    (step): Data | Refused => {
      const {data} = step
      if (Object.keys(data).length === 0) throw new Error('The answer says nothing')
      const {codigoRespuesta = 1} = data
      return codigoRespuesta === 1 ? read(data) : refuse(step, textOf(data.user_message))
    },
    {baseUrl: AppConfig.endpoints.loginBase, ...call},
  )

export const fetchLinkedAccess = () => ask(paths.linkedTokens, {}, linkedAccess)

export const revokeLinkedAccess = (kind: LinkType, id: string) =>
  ask(paths.revokeLinkedToken, {tipo: kind === 'session' ? 'sesion' : 'conexion', id}, done)

/** The name of the browser that shows this code. */
export const readQrSession = (qr: string) =>
  ask(`${paths.qrSignInSession}?qr=${encodeURIComponent(qr)}`, {}, data => textOf(data.navegador), {
    method: 'GET',
  })

export const confirmQrSession = (qr: string) => ask(paths.qrSignInSession, {qr}, done)
