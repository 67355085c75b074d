import type {Attempt} from './openPayments'
import type {NoEvidence, OrderEvidence, PaymentAdapter, PaymentRefused} from './paymentAdapter'
import {maxBankMs, maxDeliveryMs, maxIdleMs, maxOvertakenMs} from './paymentLimits'
import type {WaitClock} from './waitClock'

/** What an adapter declares about its back end. */
type Declared = Omit<PaymentAdapter<never, unknown, unknown>, 'isOnce' | 'post' | 'ask'> & {ask?: unknown}

/** An order, or a request for its state. */
export type Call<Receipt, Refusal> = {
  isOrder: boolean
  sentAt: number
  /** When the response came, or the app stopped waiting for it. */
  endedAt: number
  /** `undefined` as long as there is none. That of an order counts however late it arrives. */
  response?: OrderEvidence<Receipt, Refusal>
  /** How often the back end has said since this order that it has no such order. */
  denials: number
}

/** The refusal of an order. It ends the payment only if no other order can have paid. */
export type OrderRefused<Refusal> = {
  evidence: PaymentRefused<Refusal>
  /** The back end had accepted the order, and then the bank refused it. */
  isOfBank: boolean
  /** Another order could still pay at that time. */
  hadOthers: boolean
}

const isLost = ({response}: Call<unknown, unknown>) => !response || response.kind === 'nothing'

/**
 * What the app knows about a payment during one wait. Times are those of `clock`.
 *
 * For a while an order may still pay, whatever the back end says:
 *
 *                 which order                       since when               how long
 *   mayArrive     has no response                   the last order ended     60 s, or 5 min if each order counts
 *                                                   that was not refused
 *   mayLostPay    has no response, and the bank     it was sent              15 s
 *                 has refused the repeated one
 *   mayRivalPay   is for an earlier choice of       it ended                 5 min, or 60 s once the back end has
 *                 the same item                                              accepted this order
 *
 * An order ends when its response comes, or when the app stops waiting for it.
 *
 * `isGone`: the back end shows that no order has paid. "Refused" and "not found" prove that at once, "not paid" after
 * 5 min.
 */
export class PaymentFacts<Receipt, Refusal> {
  /** The orders of this wait. */
  readonly orders: Call<Receipt, Refusal>[] = []
  /** The call that ended last. */
  last: Call<Receipt, Refusal> | undefined
  /** Once it is set, no further order is sent. */
  refused: OrderRefused<Refusal> | undefined
  /** What the back end said last. */
  message: string | undefined
  /** From then on the state is requested once more, and the wait ends. */
  deadline: number
  /** When the wait began, or when the user agreed to the price. */
  begunAt: number
  /** Whether the user has agreed to the price. Until then, no order is sent. */
  hasAgreed = false
  /** When the last response came. */
  heardAt: number
  /** When the back end last said that it works on the order. */
  newsAt: number
  /** A request for the state had no response since the last order was sent. */
  wasCutOff = false
  /** The number of orders without a response from before this wait, and when the last of them ended. */
  private readonly before: {lost: number; endedAt: number}
  private readonly rivalSentAt: number

  constructor(
    readonly adapter: Declared,
    readonly attempt: Attempt,
    readonly clock: WaitClock,
    /** The user pays. Otherwise they only ask for the state, and no order is sent. */
    readonly isPaying: boolean,
    seconds = adapter.seconds,
  ) {
    this.begunAt = this.heardAt = this.newsAt = clock.ms
    this.deadline = Math.min(seconds, adapter.seconds) * 1000
    this.message = attempt.reason
    this.before = {lost: attempt.lost, endedAt: clock.at(attempt.sentAt || Date.now())}
    this.rivalSentAt = clock.at(attempt.rivalSentAt ?? 0)
  }

  /** The user has agreed to the price. Before that they may have read a dialog. */
  noteAgreement() {
    this.hasAgreed = true
    this.begunAt = this.heardAt = this.newsAt = this.clock.ms
    this.message = this.attempt.reason = undefined
    this.prolong()
  }

  noteCall(isOrder: boolean): Call<Receipt, Refusal> {
    const now = this.clock.ms
    const call = {isOrder, sentAt: now, endedAt: now, denials: 0}
    if (isOrder) {
      this.orders.push(call)
      this.wasCutOff = false
      this.attempt.lost++
      this.attempt.sentAt = Date.now()
    }
    return call
  }

  /** Notes a response, or that the app no longer waits for it. */
  noteEnd(call: Call<Receipt, Refusal>, response: OrderEvidence<Receipt, Refusal> | undefined) {
    const now = this.clock.ms
    call.response = response
    call.endedAt = now
    this.last = call
    const {evidence} = this
    if (!this.isSilent) this.heardAt = now
    if (this.isInProcess) this.newsAt = now
    if ('message' in evidence && evidence.message) this.message = evidence.message
    if (call.isOrder) this.noteOrderEnd(call, evidence)
    else this.noteState(evidence)
    // An outage does not use up the time of a short wait, nor does an order whose response is late.
    const isHindered = this.hasOpenOrder || (this.isSilent && !call.isOrder)
    if (isHindered && this.isPaying && !this.isSurelyTaken && now - this.begunAt < maxIdleMs) this.prolong()
  }

  private noteOrderEnd(order: Call<Receipt, Refusal>, evidence: OrderEvidence<Receipt, Refusal>) {
    const {attempt, before, clock, orders} = this
    attempt.lost = before.lost + orders.filter(isLost).length
    attempt.sentAt = clock.dateOf(this.triedAt)
    if (evidence.kind === 'taken') {
      attempt.isTaken = true
      attempt.handle = evidence.handle ?? attempt.handle
      this.refused = undefined
      if (evidence.seconds) this.deadline = clock.ms + evidence.seconds * 1000
      else this.prolong()
    }
    const refused = evidence.kind === 'nothing' ? this.repeatedFailure(order, evidence) : evidence
    // When a gateway turns a repeated order away, this says nothing about the first one.
    if (refused?.kind !== 'refused' || (refused.isOfGateway && attempt.lost) || this.isSurelyTaken) return
    this.noteRefusal(refused, false)
  }

  private noteState(evidence: OrderEvidence<Receipt, Refusal>) {
    if (this.isSilent) this.wasCutOff = true
    const order = this.orders.at(-1)
    // A server may list an order only after it has responded to it.
    if (order && evidence.kind === 'nothing' && evidence.notFound && !this.hasOpenOrder) order.denials++
    const isOfBank = evidence.kind === 'refused' && this.attempt.isTaken && !this.mayLostPay
    if (isOfBank && this.mayRivalPay) this.noteRefusal(evidence, true)
  }

  private noteRefusal(evidence: PaymentRefused<Refusal>, isOfBank: boolean) {
    this.refused = {evidence, isOfBank, hadOthers: this.attempt.lost > 0 || this.mayRivalPay}
    this.attempt.reason = evidence.message
  }

  /** Returns a refusal when a server has failed twice with the same message, and had no such order in between. */
  private repeatedFailure(
    order: Call<Receipt, Refusal>,
    {message, failure}: NoEvidence<Refusal>,
  ): PaymentRefused<Refusal> | undefined {
    const before = this.orders[this.orders.indexOf(order) - 1]
    if (!message || failure === undefined || !before?.denials || before.response?.kind !== 'nothing') return undefined
    return before.response.message === message ? {kind: 'refused', refusal: failure} : undefined
  }

  /** Leaves enough time for the next steps, however long the previous ones have taken. */
  private prolong() {
    this.deadline = Math.max(this.deadline, this.clock.ms + Math.min(maxIdleMs, this.adapter.seconds * 1000))
  }

  /** What the last call has proved. */
  get evidence(): OrderEvidence<Receipt, Refusal> {
    return this.last?.response ?? {kind: 'nothing', noResponse: true}
  }

  get isSilent(): boolean {
    return this.evidence.kind === 'nothing' && !!this.evidence.noResponse
  }

  /** The back end works on an order. The sale of a till may also still wait for one. */
  get isInProcess(): boolean {
    const {adapter, evidence} = this
    const isOfTill = adapter.idOf !== 'attempt' && !adapter.takesRepetitionAsNew
    return !isOfTill && evidence.kind === 'nothing' && !!evidence.isInProcess
  }

  /** The request of an order hangs. */
  get hasOpenOrder(): boolean {
    return this.orders.some(({response}) => !response)
  }

  /** When the last order was sent, if its request hangs or was sent before this wait. It may be one with another card. */
  get openSince(): number | undefined {
    const order = this.orders.at(-1)
    if (order) return this.hasOpenOrder ? order.sentAt : undefined
    return this.attempt.sentAt ? this.before.endedAt : this.rivalSentAt
  }

  /**
   * Whether the back end has accepted this order for certain. Earlier versions of the app also stored `isTaken` when a
   * till only said that the sale was open, so for an item it proves that only together with a handle.
   */
  get isSurelyTaken(): boolean {
    const {isTaken, handle} = this.attempt
    const isTakenNow = this.orders.some(({response}) => response?.kind === 'taken')
    return isTakenNow || (isTaken && (this.adapter.idOf !== 'item' || !!handle))
  }

  /** When the last order ended that was not refused. */
  private get triedAt(): number {
    return this.orders.findLast(({response}) => response?.kind !== 'refused')?.endedAt ?? this.before.endedAt
  }

  /** Milliseconds from then to the last request: a response tells the state of the time when it was requested. */
  private since(time: number): number {
    return (this.last?.sentAt ?? this.clock.ms) - time
  }

  get mayArrive(): boolean {
    const maxMs = this.adapter.idOf === 'none' ? maxBankMs : maxDeliveryMs
    return this.attempt.lost > 0 && this.since(this.triedAt) <= maxMs
  }

  get mayLostPay(): boolean {
    const lostAt = this.orders.findLast(isLost)?.sentAt ?? this.before.endedAt
    return this.attempt.lost > 0 && this.since(lostAt) <= maxOvertakenMs
  }

  get mayRivalPay(): boolean {
    // If the back end has accepted this order, the earlier one had not arrived by then, and no bank was deciding.
    return this.since(this.rivalSentAt) <= (this.attempt.isTaken ? maxDeliveryMs : maxBankMs)
  }

  get isGone(): boolean {
    const {evidence} = this
    if (evidence.kind !== 'nothing') return evidence.kind === 'refused'
    return !!evidence.notFound || (!!evidence.isUnpaid && this.since(this.triedAt) > maxBankMs)
  }
}
