import {rememberPerson} from '../perUser'
import {tellNothingPaid} from './earlierPayment'
import {followPayment, type PaymentState} from './followPayment'
import {openPayments, type Attempt} from './openPayments'
import {endPayment, isStale, paymentsInProgress, takesOne, type OutcomeOfOne} from './payment'
import type {PaymentAdapter, Sent} from './paymentAdapter'

type Recalled<Receipt, Refusal> =
  | Exclude<OutcomeOfOne<Receipt, Refusal>, {kind: 'unsent'}>
  /** There is none, or none that has moved any money or still could. */
  | {kind: 'nothing'}
  /** After a day the end is no longer expected. */
  | {kind: 'undetermined'}

export type RecallOptions<Receipt, Refusal> = {
  seconds?: number
  pin?: string
  /** An end that is not taken is left to whoever asks next. */
  takes?: (end: PaymentState<Receipt, Refusal>) => boolean
}

/**
 * How a payment stands that was begun before. Asks and never sends, for whoever comes back to it without wanting another.
 * Once the same is being paid anew, only its own page tells the end.
 */
export const recall = <Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  what: string,
  options?: RecallOptions<Receipt, Refusal>,
) => recallFound(adapter, what, openPayments().find(what), options)

async function recallFound<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  what: string,
  found: Promise<Attempt | undefined>,
  {seconds = adapter.seconds, pin, takes = () => true}: RecallOptions<Receipt, Refusal> = {},
): Promise<Recalled<Receipt, Refusal>> {
  const isSamePerson = rememberPerson()
  const attempt = await found
  if (!isSamePerson()) return new Promise(() => {})
  if (paymentsInProgress().has(what)) return {kind: 'running'}
  if (!attempt) return {kind: 'nothing'}
  const {total, words} = attempt
  const sentAt = async () => (await openPayments().find(what))?.sentAt
  const lastSent = await sentAt()
  const wait = isStale(attempt) ? 0 : seconds * 1000
  const state = await followPayment(adapter, attempt as Sent<Order>, {deadline: Date.now() + wait, pin})
  if (!isSamePerson()) return new Promise(() => {})
  if ((await sentAt()) !== lastSent || paymentsInProgress().has(what)) return {kind: 'running'}
  switch (state.kind) {
    case 'running':
    case 'noResponse':
    case 'undetermined':
      if (!isStale(attempt)) return {...state, kind: 'running'}
      // The back end takes only one order for it, so that a new one needs no question.
      if (takesOne(adapter)) await endPayment(attempt)
      return {kind: 'undetermined'}
    case 'paid':
    case 'refused':
      if (!takes(state)) return {kind: 'running'}
      await endPayment(attempt)
      return state.kind === 'paid' ? {...state, total: state.total ?? total, words} : state
    default:
      // The same again goes under the same id, in case it still arrives.
      if (adapter.idOf === 'none' || isStale(attempt)) await endPayment(attempt)
      return {kind: 'nothing'}
  }
}

/** "Consultar de nuevo": the same for a page that shows a payment as unclear, also where its end was seen elsewhere since. */
export async function askAgain<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  what: string,
  options?: RecallOptions<Receipt, Refusal>,
): Promise<OutcomeOfOne<Receipt, Refusal>> {
  const found = openPayments().findLast(what)
  const state = await recallFound(adapter, what, found, options)
  if (state.kind === 'undetermined' || (state.kind === 'nothing' && !(await found))) return {kind: 'running'}
  if (state.kind !== 'nothing') return state
  await tellNothingPaid()
  return {kind: 'unsent'}
}

/**
 * What the person sees in their history has ended, even if nobody heard of it: the same again is a new payment. Where the
 * history does not tell the ids, a function finds what is in it.
 */
export const endSeenPayments = (seen: string[] | ((attempt: Attempt) => boolean)) =>
  openPayments().end(
    attempt =>
      !paymentsInProgress().has(attempt.what) &&
      (typeof seen === 'function' ? !!attempt.order && seen(attempt) : seen.includes(attempt.id)),
  )

/**
 * The same for a list that tells neither ids nor anything else to know a payment by. Each one that is still open is asked for
 * before the list is fetched; it has been seen once that has come, and covers it.
 */
export async function fetchShownPayments<List, Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  kind: string,
  fetchList: () => Promise<List | undefined>,
  covers: (attempt: Sent<Order>, receipt: Receipt) => boolean,
): Promise<List | undefined> {
  const isSamePerson = rememberPerson()
  const shown = new Set<string>()
  const open = (await openPayments().all()).filter(({what}) => what.startsWith(kind) && !paymentsInProgress().has(what))
  const look = async (attempt: Sent<Order>) => {
    const state = await followPayment(adapter, attempt, {deadline: Date.now()})
    if (state.kind === 'refused' || (state.kind === 'paid' && covers(attempt, state.receipt))) shown.add(attempt.id)
  }
  await Promise.all(open.map(attempt => look(attempt as Sent<Order>)))
  const list = await fetchList()
  if (list !== undefined && isSamePerson()) await endSeenPayments([...shown])
  return list
}
