import {log} from '@/platform/log'
import {keepScreenOn} from '@/platform/phone/keepAwake'
import {pause, spread} from '@/values/pause'
import {map, optional, or, record, textOrNone} from '@/values/records'
import type {Json} from './http'
import {WebSocketClient} from './WebSocketClient'

const maxPauseMs = 8000
/**
 * Milliseconds after which a connection counts as stable: if it breaks, the next attempt follows at once. Shorter than the
 * silence that ends a connection, so that a locked Android phone, whose timers stand still, needs none to reconnect.
 */
const goodAfter = 5000
/**
 * Milliseconds without a connection after which a pump or till may have another customer. Unless the user's sale is
 * known by its id, enrolling again could then show them a stranger's.
 */
const maxGapMs = 60_000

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

/** What a pump or till says about its current sale. */
type LiveSale = {
  id: string
  /** Pesos. */
  total: number
  /** How many units of each product were scanned, by its code. Pumps have none. */
  units?: Map<string, number>
}

/**
 * Whether the next frame can show the same sale as the last one, although the pump or till has given it another id. A
 * discount may have lowered the total of products.
 */
function continues(last: LiveSale, {total, units}: LiveSale): boolean {
  if (!last.units?.size) return total >= last.total
  return [...last.units].every(([code, count]) => (units?.get(code) ?? 0) >= count)
}

const hasEnrolled = (answer: Json) => readLiveFrame(answer, code => /^([45]|refused)/.test(code)).refusal === undefined

/**
 * The connection to a pump or till whose code the user has scanned, and the sale for which they did so. It is kept open
 * until `stop`.
 */
export class LiveSession {
  private client: WebSocketClient | undefined
  private isActive = true
  private isEnrolled = false
  private enrolledAt = 0
  private wait = 0
  /** The user's sale as it was last seen; `undefined` until something has been rung up. */
  private own: LiveSale | undefined
  /** A sale in progress in which nothing has been rung up yet. */
  private begun: LiveSale | undefined
  /** The connection was lost after the last frame with a sale. */
  private hasGap = false
  private releaseScreen: (() => void) | undefined

  constructor(
    private readonly code: string,
    /** When the pump or till was last heard, at first when the user scanned its code. */
    private heardAt: number,
  ) {}

  /** Returns the response of the pump or till, or `undefined` when none came in time. */
  async enrol(eventId = ''): Promise<Json | undefined> {
    this.client?.close()
    this.isEnrolled = false
    if (!this.isWanted) return undefined
    const client = new WebSocketClient()
    this.client = client
    const isConnected = await client.connect()
    // The phone may have slept meanwhile.
    if (!isConnected || !this.isWanted) {
      client.close()
      return undefined
    }
    const answer = await client.sendEnrolment({valorQr: this.code, ...(eventId && {evento_id: eventId})})
    // The enrolment may have arrived only when the phone woke up.
    if (this.mayShowStranger) {
      client.close()
      return undefined
    }
    this.isEnrolled = !!answer && hasEnrolled(answer)
    this.enrolledAt = Date.now()
    return answer
  }

  /** The next customer may be at the pump or till by now, and the user's sale is not known by its id. */
  get mayShowStranger(): boolean {
    return !this.own?.id && Date.now() - this.heardAt > maxGapMs
  }

  private get isWanted() {
    return this.isActive && !this.mayShowStranger
  }

  /**
   * Notes the sale of a frame. Returns `false` when the pump or till has gone on to the next customer. No frame says so
   * directly, and the id alone proves nothing: before the sale begins, a pump or till may name the previous one or none,
   * and the id may change within a sale. `isInProgress` tells that these are no figures of an earlier sale.
   */
  continueSale(sale: LiveSale, isInProgress: boolean): boolean {
    const {own, hasGap} = this
    this.hasGap = false
    if (own && sale.id !== own.id && ((hasGap && own.id) || !continues(own, sale))) return false
    const isRungUp = isInProgress && sale.total > 0
    if (isRungUp) this.own = sale
    this.begun = isInProgress && !isRungUp ? sale : undefined
    return true
  }

  /**
   * Calls `onFrame` with every frame of this kind until `stop`, and keeps the screen on meanwhile. After a lost
   * connection or a refusal it enrols again and calls `onFrame` with the response to that, too. `onSilence` is called
   * after each attempt without a response, and with `true` when the session has ended because another customer may be
   * there by now.
   */
  follow(kind: LiveKind, onFrame: (frame: Json) => unknown, onSilence?: (hasEnded: boolean) => unknown) {
    if (!this.isActive) return
    this.releaseScreen ??= keepScreenOn()
    const enrolAgain = () => void this.enrolAgain(kind, onFrame, onSilence)
    if (!this.client?.isOpen || !this.isEnrolled) return enrolAgain()
    this.client.registerHandler(kind, onFrame)
    this.client.onConnectionDone = enrolAgain
  }

  private async enrolAgain(...[kind, onFrame, onSilence]: Parameters<LiveSession['follow']>) {
    // The pauses also grow if the server responds to each enrolment but closes the connection soon after.
    if (Date.now() - this.enrolledAt > goodAfter) this.wait = 0
    if (this.isEnrolled) this.heardAt = this.client?.heardAt ?? this.heardAt
    while (this.isActive) {
      // On a locked Android phone messages arrive, but timers stand still: a pause of 0 ms would last until it is unlocked.
      if (this.wait) await pause(spread(this.wait))
      if (!this.isActive) return
      if (this.mayShowStranger) {
        if (!this.begun?.id) {
          this.stop()
          return void onSilence?.(true)
        }
        // The phone was put away as soon as the sale had begun. From now on only a sale with its id is the user's.
        this.own = this.begun
      }
      this.wait = Math.min(Math.max(500, 2 * this.wait), maxPauseMs)
      log.debug('[LiveSession] enrolling again')
      this.hasGap = true
      const reply = await this.enrol()
      if (!this.isActive) return
      if (this.isEnrolled) this.follow(kind, onFrame, onSilence)
      if (reply) onFrame(reply)
      else onSilence?.(false)
      if (this.isEnrolled) return
    }
  }

  stop() {
    this.isActive = false
    this.releaseScreen?.()
    this.releaseScreen = undefined
    this.client?.close()
  }
}
