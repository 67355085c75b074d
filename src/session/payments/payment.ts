import {endWaits} from '../../design/waiting'
import {rememberSession} from '../../network/credentials'
import {log} from '../../platform/log'
import {pause} from '../../values/pause'
import {perUser, rememberPerson} from '../perUser'
import {tellEarlierIsPaid, tellEarlierIsRunning, wantsAnother} from './earlierPayment'
import {openPayments, type Attempt} from './openPayments'

/** What the back end says of a payment. */
export type PaymentState<Receipt, Refusal> =
  /** Also when an answer was lost, came too late or could not be read: the money may have moved. */
  | {kind: 'running'; /** Nobody has answered. */ isSilent?: boolean}
  | {kind: 'paid'; receipt: Receipt}
  /** Nothing was paid, and nothing will be. */
  | {kind: 'refused'; refusal: Refusal}
  /** The back end has never heard of it. */
  | {kind: 'unknown'}
  /** Neither the back end nor the history can tell how it ended. */
  | {kind: 'untold'}

export type Payment<Receipt, Refusal> = {
  /** Names whom or what is paid, "cuenta:123" or "pedido:77", but not with what: nobody pays that twice. */
  what: string
  newId: () => string
  /** Sent once for each id. */
  send: (id: string) => Promise<PaymentState<Receipt, Refusal>>
  /** Where the back end can't be asked by id, this looks for the attempt in the history. */
  ask: (id: string, attempt: Attempt) => Promise<PaymentState<Receipt, Refusal>>
  /** Milliseconds from one question to the next, however long the answer takes. */
  every: number
  /** No more than this many questions. */
  times?: number
  /** Milliseconds from the order's answer, or its loss, until the wait ends; a function where an answer tells them. */
  within?: number | (() => number)
  /** How often in a row, or in total, nobody may answer. */
  silences?: {most: number; inTotal?: boolean}
  /** The back end counts an id once: an order that never arrived is sent to it again. */
  resends?: boolean
}

type Choice = {
  /** What was chosen of it, as the person reads it: "$5.000". Not a price that moves, nor the card. */
  choice: string
  /** It can't be had again, like a bill: an earlier attempt with the same choice was this payment. */
  isOnce?: boolean
}

export type Outcome<Receipt, Refusal> =
  /** `neverArrived`: asked last, the back end had still not heard of it. */
  | {kind: 'running'; isSilent?: boolean; neverArrived?: boolean}
  | {kind: 'paid'; receipt: Receipt}
  | {kind: 'refused'; refusal: Refusal}

/** Nothing new was sent. The person has been told how the earlier payment stands, and of which choice it was. */
export type EarlierOutcome<Receipt> = {kind: 'earlier'; choice: string; paid?: {receipt: Receipt}}

type AnyOutcome<Receipt, Refusal> = Outcome<Receipt, Refusal> | EarlierOutcome<Receipt>

const usualWait = 120_000
/** An order may take as long as its call; who only asks tries again soon. */
const orderPatience = 40_000
const questionPatience = 10_000
/** After a day, "still running" is no answer any more: nobody may be kept from paying for ever. */
const isStale = ({begunAt}: Attempt) => Date.now() - begunAt > 24 * 3_600_000

/** Payments that are being followed, by what they pay. */
class Courses extends Map<string, Course<unknown, unknown>> {
  /** Their callers never go on: nobody else would take away what keeps the next person from acting. */
  dispose() {
    if (this.size) endWaits()
  }
}

const courses = perUser(() => new Courses())

/**
 * What the person sees in their history has ended, even if nobody heard of it: the same again is a new payment. Where the
 * history does not tell the ids, a function finds what is in it.
 */
export const endSeenPayments = (seen: string[] | ((attempt: Attempt) => boolean)) =>
  openPayments().end(
    attempt => !courses().has(attempt.what) && (typeof seen === 'function' ? seen(attempt) : seen.includes(attempt.id)),
  )

/**
 * Sends a payment and follows it to its end. `running` means that the wait is over without one: whoever begins the same
 * again, even after the app was closed, first hears of this one, and only a clear refusal leads to a new payment.
 * For a person who has left meanwhile this never ends: nothing that follows it runs in front of the next one.
 */
export function pay<Receipt, Refusal>(
  payment: Payment<Receipt, Refusal> & Choice,
): Promise<AnyOutcome<Receipt, Refusal>>
export function pay<Receipt, Refusal>(payment: Payment<Receipt, Refusal>): Promise<Outcome<Receipt, Refusal>>
export function pay<Receipt, Refusal>(payment: AnyPayment<Receipt, Refusal>): Promise<AnyOutcome<Receipt, Refusal>> {
  const {what, choice = ''} = payment
  const isSamePerson = rememberPerson()
  const underWay = courses()
  const current = underWay.get(what) as Course<Receipt, Refusal> | undefined
  const end = current?.choice === choice ? current.end : begin(payment, current)
  if (end !== current?.end) {
    underWay.set(what, {choice, end})
    const forget = () => {
      if (underWay.get(what)?.end === end) underWay.delete(what)
    }
    end.then(forget, forget)
  }
  return end.then(outcome => (isSamePerson() ? outcome : new Promise(() => {})))
}

type Course<Receipt, Refusal> = {choice: string; end: Promise<AnyOutcome<Receipt, Refusal>>}
type AnyPayment<Receipt, Refusal> = Payment<Receipt, Refusal> & Partial<Choice>

async function begin<Receipt, Refusal>(
  payment: AnyPayment<Receipt, Refusal>,
  current?: Course<Receipt, Refusal>,
): Promise<AnyOutcome<Receipt, Refusal>> {
  const {what, choice = ''} = payment
  const isSamePerson = rememberPerson()
  const open = openPayments()
  const id = payment.newId()
  const earlier = await hearOfEarlier(payment, id, current)
  if (earlier && 'kind' in earlier) return earlier
  if (!isSamePerson()) return {kind: 'running'}
  const attempt = {what, choice, id: earlier?.id ?? id, begunAt: Date.now()}
  await open.keep(attempt)
  if (!isSamePerson()) return {kind: 'running'}
  const state = await follow(payment, attempt, false)
  if (state.kind === 'paid' || state.kind === 'refused') await open.end(one => one.what === what)
  return toOutcome(state)
}

/**
 * How an earlier payment of the same thing stands, where that forbids a new one. Where the earlier one never arrived, the
 * id that it had: should it come after all, both are one.
 */
async function hearOfEarlier<Receipt, Refusal>(
  payment: AnyPayment<Receipt, Refusal>,
  id: string,
  current?: Course<Receipt, Refusal>,
): Promise<AnyOutcome<Receipt, Refusal> | {id: string} | undefined> {
  const {what, choice = '', isOnce = payment.choice === undefined} = payment
  const isSamePerson = rememberPerson()
  const open = openPayments()
  const tellPaid = async (paid: {receipt: Receipt}, paidChoice: string) => {
    await tellEarlierIsPaid(paidChoice, paidChoice === choice)
    return {kind: 'earlier', choice: paidChoice, paid} as const
  }

  const justNow = await current?.end
  if (current && justNow?.kind === 'paid') return tellPaid(justNow, current.choice)
  const earlier = await open.find(what)
  if (!earlier) return undefined
  const state = await follow(payment, earlier, true)
  if (!isSamePerson()) return {kind: 'running'}
  const isSame = earlier.choice === choice
  switch (state.kind) {
    case 'refused':
      return undefined
    case 'unknown':
      return isSame ? {id: earlier.id} : undefined
    case 'paid':
      await open.end(one => one.what === what)
      return earlier.id === id || (isSame && isOnce) ? state : tellPaid(state, earlier.choice)
  }
  if (isStale(earlier) || (state.kind === 'untold' && !isOnce)) {
    if (await wantsAnother(earlier.choice)) return undefined
    return payment.choice === undefined ? {kind: 'running'} : {kind: 'earlier', choice: earlier.choice}
  }
  if (isSame) return toOutcome(state)
  await tellEarlierIsRunning(earlier.choice)
  return {kind: 'earlier', choice: earlier.choice}
}

/**
 * How a payment stands that was begun before, for who comes back to it without beginning another. Nothing when there is
 * none, or when no money has moved.
 */
export async function recallPayment<Receipt, Refusal>(
  payment: Omit<Payment<Receipt, Refusal>, 'newId' | 'send' | 'resends'>,
): Promise<Exclude<Outcome<Receipt, Refusal>, {kind: 'refused'}> | undefined> {
  const {what} = payment
  const isSamePerson = rememberPerson()
  const open = openPayments()
  const earlier = courses().has(what) ? undefined : await open.find(what)
  if (!earlier) return undefined
  const state = await follow({...payment, newId: () => '', send: async () => ({kind: 'running'})}, earlier, true)
  if (!isSamePerson()) return new Promise(() => {})
  if (state.kind === 'running' || state.kind === 'untold') return isStale(earlier) ? undefined : {kind: 'running'}
  await open.end(one => one.what === what)
  return state.kind === 'paid' ? state : undefined
}

function toOutcome<Receipt, Refusal>(state: PaymentState<Receipt, Refusal>): Outcome<Receipt, Refusal> {
  if (state.kind === 'unknown') return {kind: 'running', neverArrived: true}
  return state.kind === 'untold' ? {kind: 'running'} : state
}

/** Asks until an end is known, or the wait is over. */
async function follow<Receipt, Refusal>(
  {send, ask, every, times = Infinity, within, silences, resends}: Payment<Receipt, Refusal>,
  attempt: Attempt,
  wasSent: boolean,
): Promise<PaymentState<Receipt, Refusal>> {
  type State = PaymentState<Receipt, Refusal>
  const isSamePerson = rememberPerson()
  const isSameSession = rememberSession()
  let begun = Date.now()
  const timeLeft = () => begun + (typeof within === 'function' ? within() : (within ?? usualWait)) - Date.now()
  let tellEnd: (state: State) => void
  const lateEnd = new Promise<State>(resolve => (tellEnd = resolve))
  let silent = 0
  let asked = 0

  /** Goes on without an answer that takes too long. Should it still come and tell the end, it counts. */
  async function hear(question: Promise<State>, patience: number): Promise<State> {
    asked = Date.now()
    const answer = question.catch((error: unknown): State => {
      log.error('[pay] unreadable answer ', error)
      return {kind: 'running', isSilent: true}
    })
    void answer.then(state => (state.kind === 'paid' || state.kind === 'refused') && tellEnd(state))
    let timer: ReturnType<typeof setTimeout>
    const tooLate = new Promise<State>(resolve => {
      timer = setTimeout(() => resolve({kind: 'running', isSilent: true}), patience)
    })
    const state = await Promise.race([answer, lateEnd, tooLate]).finally(() => clearTimeout(timer))
    const isSilent = state.kind === 'running' && !!state.isSilent
    // That the back end has never heard of it does not mean that it can take it now.
    const keepsCount = silences?.inTotal || state.kind === 'unknown'
    silent = isSilent ? silent + 1 : keepsCount ? silent : 0
    return state
  }
  const question = () => hear(ask(attempt.id, attempt), Math.min(questionPatience, timeLeft()))
  async function order() {
    const state = await hear(send(attempt.id), orderPatience)
    if (within !== undefined) begun = Date.now()
    return state
  }

  let state = await (wasSent ? question() : order())
  for (let questions = 0; state.kind === 'running' || state.kind === 'unknown'; questions++) {
    if (wasSent && state.kind === 'unknown') return state
    const isDown = silences && silent > silences.most
    if (questions >= times || timeLeft() <= 0 || isDown || !isSameSession() || !isSamePerson()) {
      return state
    }
    if (questions > 0) await pause(Math.max(1, asked + every - Date.now()))
    if (!isSamePerson()) return {kind: 'running'}
    state = resends && state.kind === 'unknown' ? await order() : await question()
  }
  return state
}
