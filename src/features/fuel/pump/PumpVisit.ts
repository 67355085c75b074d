import {makeAutoObservable} from 'mobx'
import {LiveSession} from '@/network/LiveSession'
import {generateTransactionId} from '@/network/transactionId'
import {log} from '@/platform/log'
import type {PromoState} from '@/values/enumerations'
import {pause} from '@/values/pause'
import {map} from '@/values/records'
import {fillsTank, readPumpFrame, type PumpCouponState, type PumpStatus} from './pumpRecords'

const maxRetryMs = 4000

/** The connection to a pump, from the scan of its code until the user pays or leaves. */
export class PumpVisit {
  status: PumpStatus | undefined = undefined
  /** The reason why there is no status, or no new one. Often empty. */
  refusal = ''
  coupon: PumpCouponState | undefined = undefined
  gift: PromoState = 'init'
  /** The user has taken the coupon during this visit. `gift` is also `done` when they had taken it before. */
  hasTakenGift = false
  /** No payment page will come. `refusal` says why. */
  hasEnded = false
  /** The pump has refused the enrolment. */
  isRefused = false
  /** The user has left the pump, where the next customer may be by now. */
  isLeft = false
  private readonly session: LiveSession

  constructor(
    readonly code: string,
    scannedAt: number,
    /** Names the visit in the enrolment, the payment and the gift coupon. */
    readonly eventId = generateTransactionId(),
  ) {
    this.session = new LiveSession(code, scannedAt)
    makeAutoObservable<this, 'session'>(this, {code: false, eventId: false, session: false}, {autoBind: true})
  }

  /** The station's code, for analytics. */
  get site(): string {
    return this.code.slice(1, -2)
  }

  /** Connects to the pump. Returns `false` when it can't be used; `refusal` may say why. */
  async enrol(): Promise<boolean> {
    const begunAt = Date.now()
    let reply = await this.session.enrol(this.eventId)
    // At stations the connection often fails only for a moment.
    while (!reply && !this.session.mayShowStranger && Date.now() - begunAt < maxRetryMs) {
      await pause(500)
      reply = await this.session.enrol(this.eventId)
    }
    if (reply) this.take(reply)
    else if (this.session.mayShowStranger) this.noteSilence(true)
    return !!this.status
  }

  private take(frame: unknown) {
    try {
      const {refusal, status, coupon} = readPumpFrame(frame)
      if (status && !this.continueSale(status))
        return this.end('Esta carga ya terminó. Para una nueva, escanea el surtidor otra vez.')
      if (status) this.status = status
      if (coupon) this.coupon = coupon
      if (coupon?.caso === 3) this.gift = 'done'
      this.refusal = refusal ?? ''
      this.isRefused = map(frame).status === 'refused'
    } catch (error) {
      log.error('Error reading websocket event: ', error)
    }
  }

  private continueSale({idTransaccion: id, monto: total, idEstado}: PumpStatus) {
    // An idle pump may still show the previous refuelling.
    return this.session.continueSale({id, total}, idEstado === fillsTank)
  }

  setGift(gift: PromoState) {
    this.gift = gift
    this.hasTakenGift = gift === 'done'
  }

  /** Called after a refusal. Sends the enrolment once more, and disconnects whatever the response is. */
  async enrolOnceMore() {
    await pause(2000)
    await this.session.enrol()
    this.leave()
  }

  /** Keeps the status up to date while the tank fills. */
  follow(onStatus: () => void) {
    const take = (frame: unknown) => {
      this.take(frame)
      onStatus()
    }
    this.session.follow('eventoSurtidor', take, this.noteSilence)
  }

  private noteSilence(hasEnded: boolean) {
    if (hasEnded) this.end('Perdimos la conexión con el surtidor. Escanéalo otra vez.')
    else this.refusal = 'Problemas de conexión'
  }

  /** Ends the visit, and shows the last state of the user's own refuelling. */
  private end(reason: string) {
    this.refusal = reason
    this.hasEnded = true
    this.leave()
  }

  /** Called when the first page of the visit has closed. The browser's forward button can open it again. */
  close() {
    this.isLeft = true
    this.end('Saliste de esta carga. Para seguirla, escanea el surtidor otra vez.')
  }

  leave() {
    this.session.stop()
  }
}
