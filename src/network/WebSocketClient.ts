import {getDeviceId} from '@/platform/device'
import {openSocketWithToken} from '@/platform/services/socketWithToken'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {credentials} from './credentials'
import {AppConfig} from './endpoints'
import {parseObject, type Json} from './http'
import {randomUuid} from './transactionId'

const connectWithin = 8000
const answerWithin = 10_000
const lookEvery = 2000
/** Milliseconds without a frame after which the connection counts as dead. Slow connections need a few seconds. */
const silenceWithin = 6000

type FrameHandler = (frame: Json) => unknown

/** A WebSocket connection to a pump or till. A lost one is replaced by a new client. */
export class WebSocketClient {
  /** Called when the connection has ended by itself. */
  onConnectionDone: (() => void) | undefined
  private socket: WebSocket | undefined
  private readonly handlers = new Map<string, FrameHandler>([['keepAliveResponse', () => {}]])
  private awaited: {id: string; take: (reply?: Json) => void} | undefined
  private keepAlive: ReturnType<typeof setInterval> | undefined
  /** When the last frame arrived. */
  heardAt = 0

  private readonly clientId = `TELEFONO_${getDeviceId()}`

  /** Returns whether the connection was opened. */
  async connect(): Promise<boolean> {
    const url = `${AppConfig.endpoints.liveSocketUrl}&idCliente=${encodeURIComponent(this.clientId)}`
    const socket = openSocketWithToken(url, credentials.accessToken)
    const isOpen = await Promise.race([
      new Promise<boolean>(settle => {
        socket.onopen = () => settle(true)
        socket.onclose = () => settle(false)
      }),
      pause(connectWithin).then(() => false),
    ])
    if (!isOpen) {
      socket.close()
      return false
    }
    this.socket = socket
    this.heardAt = Date.now()
    socket.onmessage = ({data}) => this.onFrame(String(data))
    socket.onclose = () => this.onDone()
    this.keepAlive = setInterval(() => this.look(), lookEvery)
    return true
  }

  get isOpen() {
    return this.socket?.readyState === WebSocket.OPEN
  }

  private send(kind: string, body: Json): string {
    const idMensaje = `${randomUuid().replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')}1234`
    const frame = {...body, tipoMensaje: kind, idMensaje, idCliente: this.clientId}
    log.debug(`[WebSocketClient] -> ${kind}`)
    this.socket?.send(JSON.stringify(frame))
    return idMensaje
  }

  /** Subscribes to the pump or till with the scanned code. Returns `undefined` when no response came in time. */
  async sendEnrolment(body: {valorQr: string; evento_id?: string}): Promise<Json | undefined> {
    if (!this.isOpen) return undefined
    const id = this.send('inscribeSurtidor', body)
    const reply = new Promise<Json | undefined>(take => (this.awaited = {id, take}))
    return Promise.race([reply, pause(answerWithin).then(() => undefined)])
  }

  registerHandler(kind: string, handler: FrameHandler) {
    this.handlers.set(kind, handler)
  }

  private onFrame(text: string) {
    // A phone that wakes up may receive frames before its timers run. They must not hide that it has slept.
    const hasSlept = this.silenceMs > silenceWithin
    if (!hasSlept) this.heardAt = Date.now()
    try {
      const frame = parseObject(text)
      const handler = this.handlers.get(String(frame.tipoMensaje))
      // The response to the enrolment counts even then: without it, the user would have to scan the code again.
      if (!handler && frame.idMensaje === this.awaited?.id) this.awaited?.take(frame)
      else if (!hasSlept) handler?.(frame)
    } catch (error) {
      log.error('WS -> ERROR: ', error)
    }
    if (hasSlept) this.look()
  }

  private get silenceMs() {
    return Date.now() - this.heardAt
  }

  /** Sends a keep-alive message, or ends a silent connection, whose `close` event may never come. */
  private look() {
    if (this.silenceMs > silenceWithin) {
      this.closeSocket()
      this.onDone()
    } else if (this.silenceMs >= lookEvery / 2) this.send('keepAlive', {})
  }

  private onDone() {
    clearInterval(this.keepAlive)
    log.debug('[WebSocketClient] the connection has ended')
    this.awaited?.take()
    this.onConnectionDone?.()
  }

  close() {
    this.onConnectionDone = undefined
    clearInterval(this.keepAlive)
    this.awaited?.take()
    this.closeSocket()
  }

  /** On phones, messages still arrive until the server has closed its side, and would no longer be true. */
  private closeSocket() {
    if (this.socket) Object.assign(this.socket, {onclose: null, onmessage: null})
    this.socket?.close()
  }
}
