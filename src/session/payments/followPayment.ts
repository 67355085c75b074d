import {rememberSession} from '@/network/credentials'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {rememberPerson} from '../perUser'
import {openPayments, type Attempt} from './openPayments'
import {Patience} from './patience'
import {
  type NoEvidence,
  type OrderEvidence,
  type PaymentAdapter,
  type PaymentEvidence,
  type PaymentMade,
  type PaymentRefused,
  type Sent,
} from './paymentAdapter'

/**
 * Milliseconds before the engine stops waiting for a response and requests the state. A later response still counts.
 */
const maxOrderMs = 15_000
/** Longer for adapters that can't request a state. */
const maxOnlyOrderMs = 30_000
const maxRequestMs = 10_000
/** Milliseconds. An order without a response may still reach the back end for this long. */
const maxDeliveryMs = 60_000
/**
 * Milliseconds for which a lost order may still pay although the bank has refused the repeated one. If it arrives even
 * later, the bank refuses it, too.
 */
const maxOvertakenMs = 15_000
/** Milliseconds that a bank may take for an order, while the back end may tell nothing about it. */
const maxBankMs = 300_000
/** Milliseconds for the last response of a wait without news. */
const minRequestMs = 5000
/** After an order or an outage the wait lasts at least this many milliseconds, or the `seconds` of its adapter. */
const minWaitMs = 30_000
/** After more orders than this, an outage no longer shortens the pause before the next one. */
const maxRepetitions = 10
/** Milliseconds after which a user who only asks how an earlier payment stands can go on. */
export const maxBriefMs = 30_000
/** Milliseconds in which the connection may come back after the phone has slept. */
const maxWakingMs = 15_000

/**
 * Why an order was not sent: the price is higher than the user agreed to or unknown, or the phone's storage is full.
 */
export type Unsent = {kind: 'priceIncreased' | 'priceUnavailable' | 'notStored'}

/** What the back end said last about a payment whose end is not known. */
export type LastMessage = {message?: string}

/** What is known about a payment when the engine stops following it. */
export type PaymentState<Receipt, Refusal> =
  | PaymentMade<Receipt>
  | PaymentRefused<Refusal>
  /** Another order has paid the same item. */
  | {kind: 'paidOtherwise'; receipt: Receipt; total?: number}
  | ({kind: 'running'} & LastMessage)
  /** Like `running`, but the back end did not respond. */
  | ({kind: 'noResponse'} & LastMessage)
  /** The order never reached the back end and no longer can. */
  | {kind: 'notFound'}
  /** The back end has no such payment now, or can't be asked, and the order may still reach it. */
  | ({kind: 'undetermined'} & LastMessage)
  | Unsent

type Options<Receipt, Refusal> = {
  /** When the wait ends, in milliseconds since 1970. */
  deadline: number
  pin?: string
  /** Called with what each response proves. */
  onState?: (evidence: OrderEvidence<Receipt, Refusal>) => unknown
  /** Called before the first order is sent. Without it the engine only asks. */
  agree?: () => Promise<Unsent | undefined>
  /** An earlier order for the same item whose end is unknown: the back end may refuse this one because of it. */
  rival?: Attempt
  /**
   * One response is enough, unless the back end has accepted this order: another order for the same item waits, or the
   * user has asked for the state.
   */
  isBrief?: boolean
  /** Milliseconds without any response after which the wait ends. */
  maxSilenceMs?: number
}

/** Sends an order unless that was done before, and requests its state until the end is known or the wait is over. */
export const followPayment = <Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  attempt: Sent<Order>,
  options: Options<Receipt, Refusal>,
) => new Follower(adapter, attempt, options).run()

type Next = 'send' | 'ask'

class Follower<Order, Receipt, Refusal> {
  private readonly isSamePerson = rememberPerson()
  private readonly isSameSession = rememberSession()
  private readonly open = openPayments()
  private deadline: number
  private tellPaid: (paid: PaymentMade<Receipt>) => void = () => {}
  /** Resolves with the first response that says "paid", however late it arrives. */
  private readonly latePaid = new Promise<PaymentMade<Receipt>>(resolve => (this.tellPaid = resolve))
  private orders = 0
  private calledAt = 0
  /** From when on the order may be repeated. */
  private repeatAt = 0
  /** When the last order without a response was sent, or after a restart the last order of all. */
  private lostAt: number
  private isTakenNow = false
  /** The response of an order for which the engine no longer waits. */
  private late: Promise<void> | undefined
  private lateResponse: OrderEvidence<Receipt, Refusal> | undefined
  /** The refusal of the last order. Once it is set, no further order is sent. */
  private refused: PaymentRefused<Refusal> | undefined
  /** An earlier order may have taken the money. */
  private isInDoubt = false
  /** How often the back end has said after a refusal that it has no such order. */
  private denials = 0
  /** The message of a server that failed, and whether it has said since that it has no such order. */
  private failure = {message: '', wasNotFound: false}
  private last: LastMessage
  private clock = Date.now()
  private readonly patience: Patience
  /** The last request for the state had no response. */
  private isCutOff = false
  /** Until then a missing response does not end the wait, because the phone has slept. */
  private wakingUntil = 0

  constructor(
    private readonly adapter: PaymentAdapter<Order, Receipt, Refusal>,
    private readonly attempt: Sent<Order>,
    private readonly options: Options<Receipt, Refusal>,
  ) {
    // The clock may have been set back since the tap.
    this.deadline = Math.min(options.deadline, this.clock + adapter.seconds * 1000)
    this.lostAt = attempt.sentAt
    this.patience = new Patience(options.maxSilenceMs)
    this.last = {message: attempt.reason}
  }

  async run(): Promise<PaymentState<Receipt, Refusal>> {
    const {attempt, options} = this
    let next: Next = attempt.sentAt ? 'ask' : 'send'
    if (next === 'ask' && !(attempt.order && this.adapter.ask)) return {kind: 'undetermined'}
    for (let isAgreed = false; ;) {
      if (next === 'send' && !isAgreed) {
        const unsent = await options.agree?.()
        if (unsent) return unsent
        isAgreed = true
        this.last = {}
        attempt.reason = undefined
        this.prolong()
        this.patience.begin()
      }
      if (next === 'send' && !(await this.noteSending())) return {kind: 'notStored'}
      if (!this.isSamePerson()) return {kind: 'running'}
      // After the phone has slept, the wait may already be over. The state is then requested once more.
      const isLast = next === 'ask' && this.now() >= this.deadline
      const isOrder = next === 'send' || !!this.lateResponse
      const evidence = isOrder ? await this.send() : await this.ask()
      const verdict = isOrder ? this.judgeOrder(evidence) : this.judge(evidence as PaymentEvidence<Receipt, Refusal>)
      if (typeof verdict === 'object') return verdict
      const isSilent = hasNoResponse(evidence)
      if (options.isBrief && !isSilent && !this.isTaken && !this.isInProcess(evidence)) {
        return {kind: 'undetermined', ...this.last}
      }
      const isAlmostSure = this.denials === 1 && evidence.kind === 'nothing' && !!evidence.notFound
      const isWaking = isSilent && this.now() < this.wakingUntil
      const isWaitOver = (isLast && !isAlmostSure) || (isSilent && this.patience.isSilenceOver)
      const isOver = !this.lateResponse && ((isWaitOver && !isWaking) || this.msForNews <= 0)
      if (isOver || !this.isSameSession() || !this.isSamePerson()) return this.endWait(evidence)
      if (isOrder && !this.adapter.ask) return {kind: 'undetermined', ...this.last}
      next = await this.pauseBefore(verdict, isOrder ? evidence : undefined)
    }
  }

  /**
   * Milliseconds since 1970. If the phone has set its clock back during the payment, all times move with it: otherwise
   * the wait would last until the clock reaches them again.
   */
  private now(): number {
    const now = Date.now()
    const back = this.clock - now
    this.clock = now
    this.patience.pass(-back)
    // No request takes longer.
    if (-back > maxOnlyOrderMs) this.wakingUntil = now + maxWakingMs
    if (back > 0) {
      this.deadline -= back
      this.calledAt -= back
      this.repeatAt -= back
      this.lostAt -= back
      this.wakingUntil -= back
      // Without `agree` only the state is requested: `recall` then recognises the payment by its stored time.
      if (this.options.agree) this.attempt.sentAt -= back
    }
    return now
  }

  /** Milliseconds until the wait ends for lack of news. An accepted order has until the deadline. */
  private get msForNews() {
    return this.isTaken ? Infinity : this.patience.left(this.late && this.adapter.secondsToAccept)
  }

  /** Leaves enough time for the next steps, however long the previous ones have taken. */
  private prolong() {
    const now = this.now()
    this.deadline = Math.max(this.deadline, now + Math.min(minWaitMs, this.adapter.seconds * 1000))
  }

  /**
   * Waits, and returns what to send next. Orders are repeated at growing intervals, never while one awaits its
   * response.
   */
  private async pauseBefore(verdict: Next, response: OrderEvidence<Receipt, Refusal> | undefined): Promise<Next> {
    const {every, idOf} = this.adapter
    const now = this.now()
    // Right after an order, the back end may still return the state of an earlier attempt.
    const isEarly = response?.kind === 'taken' ? idOf !== 'attempt' : response?.kind === 'refused' && this.isInDoubt
    const askAt = Math.min(response ? now + (isEarly ? every : 0) : this.calledAt + every, now + this.msForNews)
    const {repeatAt} = this
    const sends = verdict === 'send' && repeatAt <= askAt && repeatAt < this.deadline && now < this.deadline
    const ms = (sends ? repeatAt : askAt) - now
    if (!response || ms > 0) await Promise.race([pause(Math.max(1, ms)), ...(this.late ? [this.late] : [])])
    return sends && !this.lateResponse ? 'send' : 'ask'
  }

  /** Returns `false` when the order must not be sent, because the phone would not know about it after a restart. */
  private async noteSending(): Promise<boolean> {
    const {attempt} = this
    const isKnown = attempt.sentAt > 0
    attempt.sentAt = this.now()
    attempt.lost++
    return (await this.open.keep(attempt, this.options.rival)) || isKnown
  }

  /** Sends an order, or returns the late response to the last one. */
  private async send(): Promise<OrderEvidence<Receipt, Refusal>> {
    const {attempt, adapter, options} = this
    let evidence = this.lateResponse
    this.lateResponse = undefined
    if (!evidence) {
      const now = this.now()
      const next = now + this.adapter.every * 2 ** this.orders++
      // One repetition comes shortly before the wait ends: the back end may be up again.
      const last = now + this.msForNews - minRequestMs
      this.repeatAt = last > now ? Math.min(next, last) : next
      const response = this.read(adapter.post(attempt.order, attempt.id, options.pin))
      evidence = await this.hear(response, adapter.ask ? maxOrderMs : maxOnlyOrderMs)
      if (!evidence) {
        this.prolong()
        const late = response.then(evidence => {
          if (this.late === late) this.late = undefined
          // Another order was accepted meanwhile.
          if (!this.isTakenNow) this.lateResponse = evidence
        })
        this.late = late
        evidence = {kind: 'nothing', noResponse: true}
      }
    }
    this.note(evidence)
    attempt.sentAt = this.now()
    if (evidence.kind === 'nothing') {
      this.lostAt = this.calledAt
      return evidence
    }
    attempt.lost--
    if (evidence.kind === 'refused' && attempt.lost) attempt.sentAt = this.lostAt
    if (evidence.kind === 'taken') {
      attempt.isTaken = this.isTakenNow = true
      attempt.handle = evidence.handle ?? attempt.handle
      if (evidence.seconds) this.deadline = this.now() + evidence.seconds * 1000
      else this.prolong()
      await this.open.keep(attempt)
    }
    return evidence
  }

  private async ask(): Promise<OrderEvidence<Receipt, Refusal>> {
    const response = this.read(this.adapter.ask!(this.attempt, this.options.pin))
    const evidence = (await this.hear(response, maxRequestMs)) ?? {kind: 'nothing', noResponse: true}
    this.note(evidence)
    if (this.isInProcess(evidence)) this.patience.noteNews()
    const wasCutOff = this.isCutOff
    this.isCutOff = hasNoResponse(evidence)
    // As soon as the connection is back, a lost order can be repeated.
    if (wasCutOff && !this.isCutOff && this.orders <= maxRepetitions) this.repeatAt = 0
    // An outage does not use up the time of a short wait, nor does an order whose response is late.
    const isArriving = this.options.agree && !this.isTaken && this.patience.isNew
    if (isArriving && (this.isCutOff || this.late)) this.prolong()
    return evidence
  }

  private read(call: Promise<OrderEvidence<Receipt, Refusal>>) {
    const response = call.catch((error: unknown): NoEvidence => {
      log.error('[pay] unreadable response ', error)
      return {kind: 'nothing', noResponse: true}
    })
    void response.then(evidence => evidence.kind === 'paid' && this.tellPaid(evidence))
    return response
  }

  /** Returns `undefined` when no response has come in time. */
  private async hear(response: Promise<OrderEvidence<Receipt, Refusal>>, maxMs: number) {
    this.calledAt = this.now()
    let timer: ReturnType<typeof setTimeout>
    const tooLate = new Promise<undefined>(resolve => {
      timer = setTimeout(() => resolve(undefined), Math.min(maxMs, Math.max(this.msForNews, minRequestMs)))
    })
    const earlier = this.late ? [this.late.then(() => undefined)] : []
    return Promise.race([response, this.latePaid, tooLate, ...earlier]).finally(() => clearTimeout(timer))
  }

  private note(evidence: OrderEvidence<Receipt, Refusal>) {
    this.now()
    if (!hasNoResponse(evidence)) this.patience.noteResponse()
    if ('message' in evidence && evidence.message) this.last = {message: evidence.message}
    this.options.onState?.(evidence)
  }

  /**
   * Whether the back end has accepted this order. Earlier versions of the app also stored `isTaken` when a till only
   * said that the sale was open, so for an item it counts only together with a handle.
   */
  private get isTaken() {
    const {isTaken, handle} = this.attempt
    return this.isTakenNow || (isTaken && (this.adapter.idOf !== 'item' || !!handle))
  }

  private isInProcess(state: OrderEvidence<Receipt, Refusal>) {
    return this.adapter.idOf === 'attempt' && state.kind === 'nothing' && !!state.isInProcess
  }

  /**
   * Whether the back end shows that no order has arrived. That the item is not paid proves this only once the bank would
   * have decided.
   */
  private isGone(evidence: OrderEvidence<Receipt, Refusal>) {
    if (evidence.kind !== 'nothing') return evidence.kind === 'refused'
    return !!evidence.notFound || (!!evidence.isUnpaid && this.calledAt - this.attempt.sentAt > maxBankMs)
  }

  /** Whether an order without a response may still reach the back end. */
  private get mayArrive() {
    const {lost, sentAt} = this.attempt
    return lost > 0 && this.calledAt - sentAt <= (this.adapter.idOf === 'none' ? maxBankMs : maxDeliveryMs)
  }

  /**
   * Whether an earlier order may still pay the same item. If the back end has accepted this order, the earlier one had
   * not arrived by then: only the time for its delivery counts, not that of the bank.
   */
  private get hasRival() {
    return this.calledAt - (this.attempt.rivalSentAt ?? 0) <= (this.attempt.isTaken ? maxDeliveryMs : maxBankMs)
  }

  private judgeOrder(evidence: OrderEvidence<Receipt, Refusal>): PaymentState<Receipt, Refusal> | 'ask' {
    if (evidence.kind === 'paid') return evidence
    const refused = evidence.kind === 'nothing' ? this.repeatedFailure(evidence) : evidence
    if (refused?.kind !== 'refused' || (refused.isOfGateway && this.attempt.lost)) return 'ask'
    const {idOf, isOnce} = this.adapter
    // Another order says something about this one only if both are for the same item.
    const isUnsure = idOf === 'item' ? isOnce || this.mayArrive || this.hasRival : this.attempt.lost > 0
    return isUnsure ? this.doubt(refused) : refused
  }

  /** Returns a refusal when a server has failed twice with the same message, and had no such order in between. */
  private repeatedFailure({message = '', failure}: NoEvidence<Refusal>): PaymentRefused<Refusal> | undefined {
    const isRepeated = this.failure.wasNotFound && message !== '' && message === this.failure.message
    this.failure = {message, wasNotFound: false}
    return isRepeated && failure !== undefined ? {kind: 'refused', refusal: failure} : undefined
  }

  /** Keeps requesting the state: the back end may have refused this order because an earlier one pays the item. */
  private doubt(refused: PaymentRefused<Refusal>) {
    this.refused = refused
    this.attempt.reason = refused.message
    this.isInDoubt = this.attempt.lost > 0 || this.hasRival
    return 'ask' as const
  }

  private judge(evidence: PaymentEvidence<Receipt, Refusal>): PaymentState<Receipt, Refusal> | Next {
    const {attempt, mayArrive, hasRival} = this
    const {idOf} = this.adapter
    if (evidence.kind === 'paid') {
      // An earlier order may have paid long ago. Once the bank has refused this one, only the other can have paid.
      const hadRival = attempt.rivalSentAt !== undefined
      const isAccepted = attempt.isTaken && !(hadRival && this.refused && this.isTakenNow)
      const isOwn = idOf === 'attempt' || isAccepted || (attempt.lost > 0 && !hadRival)
      return (hadRival || this.refused) && !isOwn ? {...evidence, kind: 'paidOtherwise'} : evidence
    }
    if (this.refused) return this.judgeRefused(this.refused, evidence)
    if (evidence.kind === 'refused') {
      if (idOf === 'attempt') return evidence
      // If the back end has not accepted this order, the refusal is the end of an earlier attempt.
      if (attempt.isTaken) {
        const isOvertaken = attempt.lost > 0 && this.calledAt - this.lostAt <= maxOvertakenMs
        return isOvertaken ? 'ask' : hasRival ? this.doubt(evidence) : evidence
      }
    }
    if (evidence.kind === 'nothing' && evidence.notFound) this.failure.wasNotFound = true
    if (this.isTaken) return 'ask'
    // Sending the order again is safe even if the first one still arrives: the back end takes money for each id once.
    if (this.options.agree && idOf !== 'none') {
      // An order whose request hangs is repeated, too, unless the back end says that it works on it.
      const mayWork = evidence.kind === 'nothing' && !!(evidence.noResponse || evidence.isInProcess)
      return this.late && mayWork ? 'ask' : 'send'
    }
    return this.isGone(evidence) && !mayArrive && !attempt.isTaken ? {kind: 'notFound'} : 'ask'
  }

  /** Decides whether the refusal of the last order is the end of the payment. */
  private judgeRefused(
    refused: PaymentRefused<Refusal>,
    evidence: Exclude<PaymentEvidence<Receipt, Refusal>, {kind: 'paid'}>,
  ): PaymentRefused<Refusal> | 'ask' {
    const {attempt, mayArrive, hasRival, isInDoubt} = this
    if (this.adapter.idOf === 'attempt') {
      if (evidence.kind === 'refused') return evidence
      // A server may list an order a moment after it has taken it, and not before it has responded to it.
      if (evidence.notFound && !this.late) this.denials++
      return this.denials > 1 ? refused : 'ask'
    }
    if (mayArrive || hasRival) return 'ask'
    if (attempt.isTaken) return evidence.kind === 'refused' ? refused : 'ask'
    return !isInDoubt || this.isGone(evidence) ? refused : 'ask'
  }

  private endWait(evidence: OrderEvidence<Receipt, Refusal>): PaymentState<Receipt, Refusal> {
    if (hasNoResponse(evidence)) return {kind: 'noResponse', ...this.last}
    return {kind: this.isGone(evidence) ? 'undetermined' : 'running', ...this.last}
  }
}

const hasNoResponse = (evidence: OrderEvidence<unknown, unknown>) =>
  evidence.kind === 'nothing' && !!evidence.noResponse
