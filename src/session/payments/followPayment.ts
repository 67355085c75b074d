import {rememberSession} from '@/network/credentials'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'
import {rememberPerson} from '../perUser'
import {openPayments, type Attempt} from './openPayments'
import type {PaymentState, PaymentAdapter, Sent} from './paymentAdapter'

/** An order may take as long as its call; who only asks tries again soon. */
const orderPatience = 40_000
const questionPatience = 10_000
/** So long after the phone has lost it, an order may still reach the back end. */
const lateness = 60_000
/** Where only the thing can be asked for, nobody hears of a payment before the bank has decided. */
const silentBank = 300_000
/** In a row: then it makes no sense to go on. */
const mostSilences = 10

/** Nothing was sent: it costs more than was agreed to, nobody could say what, or the phone has no room to remember it. */
export type Unsent = {kind: 'dearer' | 'unpriced' | 'unkept'}

export type Known<Receipt, Refusal> =
  | PaymentState<Receipt, Refusal>
  | Unsent
  /** This order was turned down or has never been answered, and another one has paid the same. */
  | {kind: 'paidOtherwise'; receipt: Receipt; total?: number}

type Options<Receipt, Refusal> = {
  /** When the person no longer waits. */
  deadline: number
  pin?: string
  onNews?: (state: PaymentState<Receipt, Refusal>) => unknown
  /** Asked before the order leaves. Without it nothing is sent. */
  agree?: () => Promise<Unsent | undefined>
  /** An earlier order for the same, of which nobody could tell: it may be what keeps this one out. */
  rival?: Attempt
  /** Another order for the same may go at once: nobody waits for one of which the back end doesn't say that it is at it. */
  givesWay?: boolean
}

/**
 * Sends an order unless it has left already, and asks until its end is known or the wait is over. "unknown" then means
 * that it never arrived and never will, "untold" that this can't be said.
 */
export const followPayment = <Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  attempt: Sent<Order>,
  options: Options<Receipt, Refusal>,
) => new Follower(adapter, attempt, options).run()

class Follower<Order, Receipt, Refusal> {
  private readonly isSamePerson = rememberPerson()
  private readonly isSameSession = rememberSession()
  private readonly open = openPayments()
  private deadline: number
  private tellPaid: (state: PaymentState<Receipt, Refusal>) => void = () => {}
  private readonly latePaid = new Promise<PaymentState<Receipt, Refusal>>(resolve => (this.tellPaid = resolve))
  private silences = 0
  private orders = 0
  private calledAt = 0
  /** What the order was turned down with. */
  private refused: PaymentState<Receipt, Refusal> | undefined
  /** An earlier order might still pay then: only an answer can tell that it has not. */
  private isInDoubt = false

  constructor(
    private readonly adapter: PaymentAdapter<Order, Receipt, Refusal>,
    private readonly attempt: Sent<Order>,
    private readonly options: Options<Receipt, Refusal>,
  ) {
    this.deadline = options.deadline
  }

  async run(): Promise<Known<Receipt, Refusal>> {
    const {adapter, attempt, options} = this
    let sends = !attempt.sentAt
    if (!sends && !attempt.order) return {kind: 'untold'}
    for (let isAgreed = false; ;) {
      if (sends && !isAgreed) {
        const unsent = await options.agree?.()
        if (unsent) return unsent
        isAgreed = true
      }
      if (sends && !(await this.noteSending())) return {kind: 'unkept'}
      if (!this.isSamePerson()) return {kind: 'running'}
      // Whoever wakes up after the time is over still gets one answer.
      const isLast = !sends && Date.now() >= this.deadline
      const state = sends ? await this.send() : await this.ask()
      const next = sends ? this.judgeAnswer(state) : this.judge(state)
      if (typeof next === 'object') return next
      if (options.givesWay && !attempt.isTaken && state.kind !== 'silent') return {kind: 'untold'}
      const isOver = isLast || (next === 'send' && Date.now() >= this.deadline) || this.silences > mostSilences
      if (isOver || !this.isSameSession() || !this.isSamePerson()) {
        return state.kind === 'running' || state.kind === 'silent' ? state : {kind: 'untold'}
      }
      // Where nobody can tell what becomes of them, orders follow each other less and less often.
      const factor = state.kind === 'untold' ? Math.min(2 ** this.orders, 32) / 2 : 1
      if (!sends) await pause(Math.max(1, this.calledAt + adapter.every * factor - Date.now()))
      sends = next === 'send'
    }
  }

  /** False when an order must not leave, because the phone would know nothing of it once the app is closed. */
  private async noteSending(): Promise<boolean> {
    const {attempt} = this
    const isKnown = attempt.sentAt > 0
    attempt.sentAt = Date.now()
    attempt.lost++
    return (await this.open.keep(attempt)) || isKnown
  }

  private async send(): Promise<PaymentState<Receipt, Refusal>> {
    const {attempt, adapter, options} = this
    this.orders++
    const state = await this.hear(adapter.post(attempt.order, attempt.id, options.pin), orderPatience)
    attempt.sentAt = Date.now()
    if (state.kind === 'silent') return state
    attempt.lost--
    if (state.kind === 'running') {
      attempt.isTaken = true
      attempt.handle = state.handle ?? attempt.handle
      if (state.seconds) this.deadline += (state.seconds - adapter.seconds) * 1000
      await this.open.keep(attempt)
    }
    return state
  }

  private ask(): Promise<PaymentState<Receipt, Refusal>> {
    const {ask} = this.adapter
    if (ask === 'nobody') return Promise.resolve({kind: 'untold'})
    return this.hear(ask(this.attempt, this.options.pin), questionPatience)
  }

  /** Goes on without an answer that takes too long. Should it still come and tell of a payment, it counts. */
  private async hear(call: Promise<PaymentState<Receipt, Refusal>>, patience: number) {
    this.calledAt = Date.now()
    const answer = call.catch((error: unknown): PaymentState<Receipt, Refusal> => {
      log.error('[pay] unreadable answer ', error)
      return {kind: 'silent'}
    })
    void answer.then(state => state.kind === 'paid' && this.tellPaid(state))
    let timer: ReturnType<typeof setTimeout>
    const tooLate = new Promise<PaymentState<Receipt, Refusal>>(resolve => {
      timer = setTimeout(() => resolve({kind: 'silent'}), patience)
    })
    const state = await Promise.race([answer, this.latePaid, tooLate]).finally(() => clearTimeout(timer))
    // That the back end has never heard of it does not mean that it can take it now.
    if (state.kind === 'silent') this.silences++
    else if (state.kind !== 'unknown') this.silences = 0
    this.options.onNews?.(state)
    return state
  }

  /** An order that the phone has lost may still have reached the back end after it was asked. */
  private get mayArrive() {
    const {lost, sentAt} = this.attempt
    return lost > 0 && this.calledAt - sentAt <= (this.adapter.idOf === 'none' ? silentBank : lateness)
  }

  /** An earlier order may still pay the same. When this one was taken, that had yet to arrive. */
  private get hasRival() {
    return this.calledAt - (this.options.rival?.sentAt ?? 0) <= (this.attempt.isTaken ? lateness : silentBank)
  }

  private judgeAnswer(state: PaymentState<Receipt, Refusal>): Known<Receipt, Refusal> | 'ask' {
    if (state.kind === 'paid') return state
    if (state.kind !== 'refused' || (state.isOfGateway && this.attempt.lost)) return 'ask'
    const {idOf, isOnce} = this.adapter
    if (idOf === 'attempt' || !(isOnce || this.mayArrive || this.hasRival)) return state
    // Perhaps because it is paid already, or being paid.
    return this.doubt(state)
  }

  /** From now on one asks about the earlier order, if there is one, also after the app was closed. */
  private doubt(refused: PaymentState<Receipt, Refusal>) {
    this.refused = refused
    this.isInDoubt = this.mayArrive || this.hasRival
    if (this.hasRival) void this.open.keep(this.options.rival!)
    return 'ask' as const
  }

  private judge(state: PaymentState<Receipt, Refusal>): Known<Receipt, Refusal> | 'ask' | 'send' {
    const {attempt, refused, mayArrive, hasRival} = this
    const {idOf} = this.adapter
    if (state.kind === 'paid') {
      return refused || (hasRival && !attempt.isTaken) ? {...state, kind: 'paidOtherwise'} : state
    }
    // It ended the order, unless an earlier one may still pay the same.
    const isOpen = mayArrive || hasRival || (state.kind === 'silent' && this.isInDoubt)
    if (refused && !isOpen && (!attempt.isTaken || state.kind === 'refused')) return refused
    if (state.kind === 'running') {
      // It is at another one.
      if (refused && !mayArrive) return 'ask'
      // What was lost has arrived.
      if (!attempt.isTaken && attempt.lost) attempt.lost--
      attempt.isTaken = true
      return 'ask'
    }
    if (refused || state.kind === 'silent') return 'ask'
    // Of a thing that was tried before, it may be the former end.
    if (state.kind === 'refused' && (idOf === 'attempt' || attempt.isTaken)) {
      if (idOf === 'attempt' || !(mayArrive || hasRival)) return state
      return mayArrive ? 'ask' : this.doubt(state)
    }
    if (state.kind === 'unknown' && attempt.isTaken) return 'ask'
    // Under its own id it counts once, however late the first one comes.
    if (this.options.agree && idOf !== 'none') return 'send'
    if (state.kind === 'untold') return state
    return mayArrive ? 'ask' : {kind: 'unknown'}
  }
}
