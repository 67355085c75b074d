import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {map, optional, or, record, textOrNone} from '@/values/records'
import type {Json} from './http'
import {WebSocketClient} from './WebSocketClient'

const maxPauseMs = 8000
/** Milliseconds after which a connection counts as stable: if it breaks, the next attempt follows at once. */
const goodAfter = 10_000

type LiveKind = 'eventoSurtidor' | 'eventoCaja'

/** Only the response to an enrolment has a code, and only a refusal has an error. */
const reply = record({
  status: textOrNone,
  statusCode: textOrNone,
  data: or(map, {}),
  error: optional(record({userMessage: textOrNone})),
})

/**
 * Reads the response to an enrolment, or a later frame, which has no code. `refuses` tells which codes are refusals.
 */
export function readLiveFrame(
  frame: unknown,
  refuses = (code: string) => code !== '200',
): {refusal?: string; data: Json} {
  const {status, statusCode, data, error} = reply(frame)
  const code = statusCode || (status === 'refused' ? status : '')
  return code && refuses(code) ? {refusal: error?.userMessage ?? '', data: {}} : {data}
}

/** The connection to a pump or till whose code the user has scanned. It is kept open until `stop`. */
export class LiveSession {
  private client: WebSocketClient | undefined
  private isActive = true
  private isEnrolled = false
  private enrolledAt = 0
  private wait = 0

  constructor(private readonly code: string) {}

  /** Returns the response of the pump or till, or `undefined` when none came in time. */
  async enrol(eventId = ''): Promise<Json | undefined> {
    this.client?.close()
    if (!this.isActive) return undefined
    const client = new WebSocketClient()
    this.client = client
    const isConnected = await client.connect()
    if (!this.isActive) client.close()
    if (!isConnected || !this.isActive) return undefined
    const answer = await client.sendEnrolment({valorQr: this.code, ...(eventId && {evento_id: eventId})})
    this.isEnrolled = !!answer
    this.enrolledAt = Date.now()
    return answer
  }

  /**
   * Calls `onFrame` with every frame of this kind. After a lost connection it enrols again and calls `onFrame` with
   * the response to that, too. `onSilence` is called after each attempt without a response.
   */
  follow(kind: LiveKind, onFrame: (frame: Json) => unknown, onSilence?: () => unknown) {
    const enrolAgain = () => void this.enrolAgain(kind, onFrame, onSilence)
    if (!this.client?.isOpen || !this.isEnrolled) return enrolAgain()
    this.client.registerHandler(kind, onFrame)
    this.client.onConnectionDone = enrolAgain
  }

  private async enrolAgain(kind: LiveKind, onFrame: (frame: Json) => unknown, onSilence?: () => unknown) {
    // The pauses also grow if the server responds to each enrolment but closes the connection soon after.
    if (Date.now() - this.enrolledAt > goodAfter) this.wait = 0
    while (this.isActive) {
      await pause(this.wait)
      if (!this.isActive) return
      this.wait = Math.min(Math.max(500, 2 * this.wait), maxPauseMs)
      log.debug('[LiveSession] enrolling again')
      const reply = await this.enrol()
      if (!this.isActive) return
      if (reply) {
        this.follow(kind, onFrame, onSilence)
        return void onFrame(reply)
      }
      onSilence?.()
    }
  }

  stop() {
    this.isActive = false
    this.client?.close()
  }
}
