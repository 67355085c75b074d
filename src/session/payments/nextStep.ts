import type {PaymentState} from './followPayment'
import {mayBeAtWork, type PaymentRefused} from './paymentAdapter'
import type {Call, OrderRefused, PaymentFacts} from './paymentFacts'
import {maxIdleMs, maxOrderMs, maxRequestMs, maxSilenceMs, maxStateAgeMs, minCallMs} from './paymentLimits'

export type WaitOptions = {
  /**
   * One response is enough, unless the back end has accepted this order: another order for the same item waits, or the
   * user has asked for the state.
   */
  isBrief?: boolean
  /** Milliseconds without any response after which the wait ends. */
  maxSilenceMs?: number
}

type Step<Receipt, Refusal> =
  | {do: 'end'; state: PaymentState<Receipt, Refusal>}
  /** `at`: a time of the wait's clock. */
  | {do: 'send' | 'ask'; at: number}

/** Decides from all that is known whether the wait is over and why, and otherwise what is sent next. */
export function nextStep<Receipt, Refusal>(
  facts: PaymentFacts<Receipt, Refusal>,
  options: WaitOptions,
): Step<Receipt, Refusal> {
  const {adapter, last, attempt, clock} = facts
  if (!last) {
    // An order with another card may still pay, too.
    const mayPayTwice = adapter.takesRepetitionAsNew && attempt.rivalSentAt !== undefined
    return {do: attempt.sentAt || mayPayTwice ? 'ask' : 'send', at: clock.ms}
  }
  const isOver = isWaitOver(facts, last, options)
  const state = endOf(facts, last, isOver) ?? (isOver ? stateSoFar(facts, options) : undefined)
  return state ? {do: 'end', state} : nextCall(facts, last)
}

/** Returns how the payment has ended, if the last response proves it. `isOver`: no further order will be sent. */
function endOf<Receipt, Refusal>(
  facts: PaymentFacts<Receipt, Refusal>,
  last: Call<Receipt, Refusal>,
  isOver: boolean,
): PaymentState<Receipt, Refusal> | undefined {
  const {adapter, attempt, evidence, refused} = facts
  if (evidence.kind === 'paid') {
    return last.isOrder || hasPaidItself(facts) ? evidence : {...evidence, kind: 'paidOtherwise'}
  }
  if (refused) return endOfRefused(facts, last, refused)
  if (last.isOrder) return undefined
  // If the back end has not accepted this order, the refusal of an item is the end of an earlier attempt.
  const isOwn = adapter.idOf === 'attempt' || (attempt.isTaken && !facts.mayLostPay)
  if (evidence.kind === 'refused' && isOwn) return evidence
  const mayRepeat = isRepeatable(facts) && !isOver
  return !mayRepeat && facts.isGone && !facts.mayArrive && !attempt.isTaken ? {kind: 'notFound'} : undefined
}

/** Returns whether an order of this attempt has paid the item, and not another one. */
function hasPaidItself({adapter, attempt, refused}: PaymentFacts<unknown, unknown>): boolean {
  if (adapter.idOf === 'attempt') return true
  // Once the bank has refused this order, only the earlier one can have paid.
  if (attempt.rivalSentAt !== undefined) return attempt.isTaken && !refused?.isOfBank
  return !refused || attempt.isTaken || attempt.lost > 0
}

/** Returns the refusal of the last order once no other one can have paid. */
function endOfRefused<Receipt, Refusal>(
  facts: PaymentFacts<Receipt, Refusal>,
  last: Call<Receipt, Refusal>,
  refused: OrderRefused<Refusal>,
): PaymentRefused<Refusal> | undefined {
  const {adapter, attempt, evidence, orders} = facts
  if (adapter.idOf !== 'item') {
    if (last.isOrder) return attempt.lost ? undefined : refused.evidence
    if (evidence.kind === 'refused') return evidence
    // A server may list an order a moment after it has taken it.
    return orders.at(-1)!.denials > 1 ? refused.evidence : undefined
  }
  // The back end may also have refused the order because another phone has paid the item.
  if (last.isOrder || facts.mayArrive || facts.mayRivalPay) return undefined
  if (attempt.isTaken) return evidence.kind === 'refused' ? refused.evidence : undefined
  // The phone may have slept since it asked for the earlier order, which may have paid meanwhile.
  const mayRivalHavePaid = attempt.rivalSentAt !== undefined && facts.isSilent
  return (!refused.hadOthers && !mayRivalHavePaid) || facts.isGone ? refused.evidence : undefined
}

function isWaitOver(
  facts: PaymentFacts<unknown, unknown>,
  last: Call<unknown, unknown>,
  options: WaitOptions,
): boolean {
  const {adapter, clock, deadline, evidence, heardAt, isSilent, orders} = facts
  // Without a request for the state, only the response to the order tells how the payment ended.
  if (!adapter.ask) return true
  if (isEnough(facts, options) || msForNews(facts) <= 0) return true
  const silenceEnd = Math.max(heardAt, clock.wokeAt) + (options.maxSilenceMs ?? maxSilenceMs)
  if (isSilent && clock.ms >= silenceEnd) return true
  if (last.isOrder || last.sentAt < deadline) return false
  // The wait goes on if the phone has just woken up, or if only a second "not found" is missing.
  const isWaking = isSilent && clock.wokeAt > 0
  return !isWaking && !(orders.at(-1)?.denials === 1 && evidence.kind === 'nothing' && evidence.notFound)
}

/** Returns whether a user who only asks has their answer. */
const isEnough = (facts: PaymentFacts<unknown, unknown>, {isBrief}: WaitOptions) =>
  !!isBrief && !facts.isSilent && !facts.isSurelyTaken && !facts.isInProcess

/** Describes a payment whose end is not known. */
export function stateSoFar(facts: PaymentFacts<unknown, unknown>, options: WaitOptions): PaymentState<never, never> {
  const {adapter, message} = facts
  if (!adapter.ask || isEnough(facts, options)) return {kind: 'undetermined', message}
  if (facts.isSilent) return {kind: 'noResponse', message}
  return {kind: facts.isGone ? 'undetermined' : 'running', message}
}

/** Milliseconds until the wait ends for lack of news. An accepted order has until the deadline. */
function msForNews(facts: PaymentFacts<unknown, unknown>): number {
  const {adapter, clock, newsAt} = facts
  if (facts.isSurelyTaken) return Infinity
  const {secondsToAccept = 0} = facts.hasOpenOrder ? adapter : {}
  return Math.max(newsAt, clock.wokeAt) + Math.max(maxIdleMs, secondsToAccept * 1000) - clock.ms
}

/** Returns how many milliseconds the engine waits for the response to this call. */
export function maxMsFor({isOrder}: Call<unknown, unknown>, facts: PaymentFacts<unknown, unknown>): number {
  return Math.min(isOrder ? maxMsForOrder(facts) : maxRequestMs, Math.max(msForNews(facts), minCallMs))
}

function maxMsForOrder({adapter, orders}: PaymentFacts<unknown, unknown>): number {
  // Where the state can't be requested, only this response can tell it.
  if (!adapter.ask) return maxIdleMs
  // If an earlier order hangs, too, the state is the first to tell how the payment ended.
  return orders.filter(({response}) => !response).length > 1 ? minCallMs : maxOrderMs
}

/** Decides what is sent next. Orders are repeated at growing intervals, and the state is requested in between. */
function nextCall(facts: PaymentFacts<unknown, unknown>, last: Call<unknown, unknown>): Step<never, never> {
  const {adapter, clock, deadline, evidence, refused} = facts
  const now = clock.ms
  const end = now + msForNews(facts)
  if (last.isOrder) {
    // Right after an order, the back end may still return the state of an earlier attempt.
    const isEarly =
      evidence.kind === 'taken' ? adapter.idOf !== 'attempt' : evidence.kind === 'refused' && refused?.hadOthers
    return {do: 'ask', at: Math.min(now + (isEarly ? adapter.every : 0), end)}
  }
  const askAt = Math.min(Math.max(last.sentAt + adapter.every, now + 1), end)
  const repeatAt = Math.max(timeOfRepetition(facts, end), now + 1)
  if (repeatAt > askAt || repeatAt >= deadline) return {do: 'ask', at: askAt}
  const isSafe = !adapter.takesRepetitionAsNew || isCurrent(facts, last, repeatAt)
  return {do: isSafe ? 'send' : 'ask', at: repeatAt}
}

/**
 * Returns whether the last response still tells the state at this time. If the phone has slept during the request, or
 * the app has requested the price since, an earlier order may have arrived meanwhile.
 */
const isCurrent = ({begunAt, clock}: PaymentFacts<unknown, unknown>, last: Call<unknown, unknown>, at: number) =>
  at <= clock.ms + 1 && last.sentAt >= Math.max(begunAt, clock.ms - maxStateAgeMs)

/** After more orders than this, an outage no longer shortens the pause before the next one. */
const maxRepetitions = 10

/** Where each order counts, none is ever repeated. */
const isRepeatable = ({adapter, isPaying}: PaymentFacts<unknown, unknown>) => isPaying && adapter.idOf !== 'none'

/**
 * Sending an order again is safe even if the first one still arrives: the back end takes money for each id once. If it
 * does not, `nextCall` requests the state right before.
 */
function timeOfRepetition(facts: PaymentFacts<unknown, unknown>, end: number): number {
  const {adapter, evidence, orders, refused} = facts
  if (!isRepeatable(facts) || refused || facts.isSurelyTaken) return Infinity
  // An order whose request hangs is repeated, too, unless the back end may be working on it. If it would take the
  // repetition for a new order, this also applies to one that was lost.
  if (mayBeAtWork(evidence) && (facts.hasOpenOrder || adapter.takesRepetitionAsNew)) return Infinity
  // An order without a response may still arrive, also if the app was closed meanwhile.
  if (adapter.takesRepetitionAsNew && facts.openSince !== undefined) return facts.openSince + maxOrderMs
  const order = orders.at(-1)
  // As soon as the connection is back, a lost order can be repeated.
  if (!order || (facts.wasCutOff && !facts.isSilent && orders.length <= maxRepetitions)) return 0
  const next = order.sentAt + adapter.every * 2 ** (orders.length - 1)
  // One repetition comes shortly before the wait ends: the back end may be up again.
  const last = end - minCallMs
  return order.sentAt < last ? Math.min(next, last) : next
}
