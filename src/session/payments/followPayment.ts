import {rememberSession} from '@/network/credentials'
import {log} from '@/platform/log'
import {rememberPerson} from '../perUser'
import {maxMsFor, nextStep, stateSoFar, type WaitOptions} from './nextStep'
import {openPayments, type Attempt} from './openPayments'
import type {OrderEvidence, PaymentAdapter, PaymentMade, PaymentRefused, Sent} from './paymentAdapter'
import {PaymentFacts, type Call} from './paymentFacts'
import {maxPriceMs, maxTapMs} from './paymentLimits'
import {WaitClock} from './waitClock'

/*
 * Follows a payment to its end, whatever the connection, the back end, the bank and the phone do meanwhile. The user is
 * promised, and `payment.model.test.ts` checks with random stories:
 *
 * a  Money never moves twice for one wish.
 * b  "Refused" and "nothing was paid" are never shown while that money moves, or still can.
 * c  "Paid" is never shown for another choice than the user's, unless a message says so.
 * d  After a day an open payment no longer keeps the user from paying: the app asks them.
 * e  Every wait ends within its time.
 * f  The user never pays more than they agreed to.
 * g  A refused order is shown as refused, unless another one may still pay the same.
 * h  No order is sent long after the tap, for example because the phone has slept meanwhile.
 *
 * `PaymentFacts` holds what is known, `nextStep` alone decides from it when the wait is over and what is sent next, and
 * `followPayment` does that.
 */

/**
 * Why an order was not sent: the price is higher than the user agreed to or unknown, the phone's storage is full, or the
 * phone has slept and an earlier order may have paid meanwhile.
 */
export type Unsent = {kind: 'priceIncreased' | 'priceUnavailable' | 'notStored' | 'slept'}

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

type Options<Receipt, Refusal> = WaitOptions & {
  /** Began with the user's tap. Where a wait has several steps, they share a clock. */
  clock?: WaitClock
  /** When the wait ends, on that clock. By default the time of the adapter. */
  seconds?: number
  pin?: string
  /** Called with what each response proves. */
  onState?: (evidence: OrderEvidence<Receipt, Refusal>) => unknown
  /** Called before the first order is sent. Without it the engine only asks. */
  agree?: () => Promise<Unsent | undefined>
  /** An earlier order for the same item whose end is unknown: the back end may refuse this one because of it. */
  rival?: Attempt
}

/** Sends an order unless that was done before, and requests its state until the end is known or the wait is over. */
export async function followPayment<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  attempt: Sent<Order>,
  {clock = new WaitClock(), seconds, pin, onState, agree, rival, ...options}: Options<Receipt, Refusal>,
): Promise<PaymentState<Receipt, Refusal>> {
  if (attempt.sentAt && !(attempt.order && adapter.ask)) return {kind: 'undetermined'}
  const isSamePerson = rememberPerson()
  const isSameSession = rememberSession()
  const open = openPayments()
  const facts = new PaymentFacts<Receipt, Refusal>(adapter, attempt, clock, !!agree, seconds)
  const responses = new Responses<Receipt, Refusal>(clock)
  for (;;) {
    const step = nextStep(facts, options)
    if (step.do === 'end') return step.state
    if (facts.last && !(isSameSession() && isSamePerson())) return stateSoFar(facts, options)
    // The response to an earlier call may arrive during the pause, and change what comes next.
    const {wokeAt} = clock
    let heard = await responses.next(step.at - clock.ms)
    // After a long sleep the time for orders may be over: the user no longer expects to pay.
    if (!heard && clock.wokeAt > wokeAt) continue
    if (!heard) {
      const isOrder = step.do === 'send'
      if (isOrder && !facts.hasAgreed) {
        const askedAt = clock.ms
        const unsent = agree && (await clock.until(agree()))
        if (unsent) return unsent
        const hasSlept = clock.ms - askedAt > maxPriceMs || clock.ms > maxTapMs
        if (hasSlept) return {kind: attempt.sentAt || rival ? 'slept' : 'notFound'}
        facts.noteAgreement()
        // An earlier order may have arrived meanwhile.
        continue
      }
      const isNew = !attempt.sentAt
      const call = facts.noteCall(isOrder)
      const isStored = !isOrder || open.keep(attempt, rival)
      // Without a trace of the order, the app could not find out after a restart whether it has paid. A repeated order
      // has one already, and does not wait: the phone could fall asleep.
      if (isNew && !(await isStored)) return {kind: 'notStored'}
      if (!isSamePerson()) return {kind: 'running'}
      responses.await(call, isOrder ? adapter.post(attempt.order, attempt.id, pin) : adapter.ask!(attempt, pin))
      heard = (await responses.next(maxMsFor(call, facts))) ?? {call}
    }
    facts.noteEnd(heard.call, heard.response)
    onState?.(facts.evidence)
    if (facts.evidence.kind === 'taken') await open.keep(attempt)
  }
}

type Heard<Receipt, Refusal> = {call: Call<Receipt, Refusal>; response?: OrderEvidence<Receipt, Refusal>}

/** The responses to all calls of a wait, also those that arrive after the next call was sent. */
class Responses<Receipt, Refusal> {
  private readonly arrived: Heard<Receipt, Refusal>[] = []
  private latest: Call<Receipt, Refusal> | undefined
  private ring = () => {}

  constructor(private readonly clock: WaitClock) {}

  await(call: Call<Receipt, Refusal>, response: Promise<OrderEvidence<Receipt, Refusal>>) {
    this.latest = call
    const readable = response.catch((error: unknown) => {
      log.error('[pay] unreadable response ', error)
      return {kind: 'nothing', noResponse: true} as const
    })
    void readable.then(evidence => {
      // An outdated state proves nothing, unless it is "paid".
      if (!call.isOrder && call !== this.latest && evidence.kind !== 'paid') return
      this.arrived.push({call, response: evidence})
      this.ring()
    })
  }

  /** Returns the next response, or `undefined` if none arrives within this time. */
  async next(maxMs: number): Promise<Heard<Receipt, Refusal> | undefined> {
    if (!this.arrived.length && maxMs > 0) {
      await this.clock.until(new Promise<void>(resolve => (this.ring = resolve)), maxMs)
    }
    return this.arrived.shift()
  }
}
