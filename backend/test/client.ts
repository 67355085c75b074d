import {constants, createHash, createHmac, publicEncrypt, randomBytes} from 'node:crypto'
import {readFileSync} from 'node:fs'
import {setting} from '@/platform/settings'
import {bases, type Base} from '../server/bases'
import type {Fault} from '../server/faults'
import type {Message} from '../server/outbox'

type Json = Record<string, unknown>

interface ApiAnswer {
  status: number
  /** The whole body, or an empty object for a response without one. */
  body: Json & {statusCode?: string; userMessage?: string; data?: Data}
  /** `data` of the body, or an empty object. */
  data: Data
}

/** The keys of `data` that this client and most tests read. */
type Data = Json & {
  codigoRespuesta?: number
  access_token?: string
  secretB?: string
  usuario?: {nombre?: string; mail?: string; telefono?: string}
}

const root = new URL('../../', import.meta.url)

/** A phone that sends requests to a running back end, signed like those of the app. */
export class Phone {
  token = ''
  secret = ''

  constructor(
    private url: string,
    readonly id = `phone-${randomBytes(4).toString('hex')}`,
  ) {}

  async register() {
    const clientSecret = randomBytes(10).toString('hex')
    const payload = {
      versionCertificado: 'V1',
      encriptedSecretA: clientSecret,
      requestFecha: Math.round(Date.now() / 1000),
      key: createHash('sha256').update(setting('REGISTRATION_APP_KEY')).digest('hex'),
    }
    const key = readFileSync(new URL('.local/keys/registration.public.pem', root))
    const padding = {padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256'}
    const secretA = publicEncrypt({key, ...padding}, Buffer.from(JSON.stringify(payload))).toString('hex')
    const answer = await this.call('POST', 'security', 'ingreso/equipo', {...this.description, secretA})
    this.secret = clientSecret + String(answer.data.secretB)
    return answer
  }

  /** The data about itself that a phone sends with each registration. */
  get description() {
    return {
      idEquipo: this.id,
      pushToken: 'no_push_notification_token',
      versionAplicacion: '1.0.0',
      dataEquipo_SO: 'Web',
      dataEquipo_SOVersion: '1',
      dataEquipo_marca: 'Test',
      dataEquipo_modelo: 'Test',
      dataEquipo_isPhysical: 'F',
      idCliente: 'ZavUduzared',
    }
  }

  security = (path: string, body: Json = {}) => this.call('POST', 'security', path, body)
  people = (path: string, body: Json = {}) => this.call('POST', 'people', path, body)

  /** Sends an operation to a channel of the people API. */
  channel = (path: string, tipoTransaccion: string, body: Json = {}) =>
    this.people(`telefono/personas/${path}`, {tipoTransaccion, body})

  /** Sends a GET request. It signs the query in `path` as JSON, or `signed` instead. */
  get(base: Base, path: string, signed?: string) {
    const query = Object.fromEntries(new URL(path, this.url).searchParams)
    return this.call('GET', base, path, {}, signed ?? JSON.stringify(query))
  }

  sign = (text: string) => createHmac('sha256', this.secret).update(text).digest('hex')

  /** Signs and sends a request. If the response contains a new token, the next requests use it. */
  async call(method: string, base: Base, path: string, body: Json, signed = JSON.stringify(body)): Promise<ApiAnswer> {
    const headers: Record<string, string> = {'Content-Type': 'application/json'}
    if (this.token) {
      headers.access_token = this.token
      headers.firma = this.sign(signed)
    }
    const answer = await this.fetch(method, bases[base] + path, headers, method === 'GET' ? undefined : signed)
    if (answer.data.access_token) this.token = answer.data.access_token
    return answer
  }

  async fetch(method: string, path: string, headers: Record<string, string> = {}, body?: string): Promise<ApiAnswer> {
    const response = await fetch(this.url + path, {method, headers, body})
    const text = await response.text()
    const json = text ? (JSON.parse(text) as ApiAnswer['body']) : {}
    return {status: response.status, body: json, data: json.data ?? {}}
  }

  /** Returns the newest code that was sent to a phone number or an e-mail address. */
  async lastCode(to: string): Promise<string> {
    const {body} = await this.fetch('GET', `/local/outbox?to=${encodeURIComponent(to)}`)
    const code = (body as unknown as Message[]).find(message => message.code)?.code
    if (!code) throw new Error(`no code went to ${to}`)
    return code
  }

  async provePhone(number: number): Promise<ApiAnswer> {
    await this.security('ingreso/telefono', {telefono: number, tipoMensaje: 'sms'})
    return this.security('ingreso/smstelefono', {sms: await this.lastCode(String(number))})
  }

  /** Registers the phone, proves the number with its code and signs in with the password. */
  async signIn({phone = 56911111111, password = 'Orvel2024'} = {}): Promise<this> {
    await this.register()
    const {data} = await this.provePhone(phone)
    const signedIn = await this.security('ingreso/token', {password, username: data.usuario?.mail})
    if (signedIn.data.codigoRespuesta !== 3) throw new Error(`not signed in: ${signedIn.body.userMessage}`)
    return this
  }

  local = (control: string, body: Json = {}) => this.fetch('POST', `/local/${control}`, {}, JSON.stringify(body))

  fault = (operation: string, kind: Fault['kind'], more: Partial<Fault> = {}) =>
    this.local('faults', {operation, kind, ...more})

  hurry = (seconds: number) => this.local('clock', {forward: seconds})
}
