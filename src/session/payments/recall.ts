import {rememberPerson} from '../perUser'
import {tellNothingPaid, tellPaidOtherwise} from './paymentMessages'
import {followPayment, type PaymentState} from './followPayment'
import {openPayments, type Attempt} from './openPayments'
import {endPayment, isStale, paymentsInProgress, takesOne, type OutcomeOfOne} from './payment'
import type {PaymentAdapter, Sent} from './paymentAdapter'
import {maxBriefMs, maxBriefSilenceMs} from './paymentLimits'

type Recalled<Receipt, Refusal> =
  | Exclude<OutcomeOfOne<Receipt, Refusal>, {kind: 'notPaid'}>
  /** No payment was begun, or it has taken no money and no longer can. */
  | {kind: 'none'}
  /** After a day the end is no longer expected. */
  | {kind: 'givenUp'}

export type RecallOptions<Receipt, Refusal> = {
  seconds?: number
  pin?: string
  /** The user waits for the response: one is enough, unless the back end has accepted the order. */
  isBrief?: boolean
  /**
   * Whether the stored payment can be forgotten with this end. Otherwise it stays open for the next caller. Without this
   * function, only `paidOtherwise` stays open.
   */
  mayForget?: (end: PaymentState<Receipt, Refusal>) => boolean
}

/**
 * Requests the state of a payment that was begun earlier, and never sends an order. Returns `running` while the user
 * pays the same item again: then only the page of that payment shows the end.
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
  {pin, isBrief, mayForget, ...options}: RecallOptions<Receipt, Refusal> = {},
): Promise<Recalled<Receipt, Refusal>> {
  const isSamePerson = rememberPerson()
  const attempt = await found
  if (!isSamePerson()) return new Promise(() => {})
  if (paymentsInProgress().has(what)) return {kind: 'running'}
  if (!attempt) return {kind: 'none'}
  const {total, words} = attempt
  const sentAt = async () => (await openPayments().find(what))?.sentAt
  const lastSent = await sentAt()
  const {seconds = isBrief ? maxBriefMs / 1000 : adapter.seconds} = options
  const state = await followPayment(adapter, attempt as Sent<Order>, {
    seconds: isStale(attempt) ? 0 : seconds,
    pin,
    isBrief,
    maxSilenceMs: isBrief ? maxBriefSilenceMs : undefined,
  })
  if (!isSamePerson()) return new Promise(() => {})
  if ((await sentAt()) !== lastSent || paymentsInProgress().has(what)) return {kind: 'running'}
  switch (state.kind) {
    case 'running':
    case 'noResponse':
    case 'undetermined':
      if (!isStale(attempt)) return {...state, kind: 'running'}
      // The back end takes only one order for this item, so the user may pay it again without a warning. Without a
      // response the attempt is kept, because the back end may still report it as paid.
      if (takesOne(adapter) && state.kind !== 'noResponse') await endPayment(attempt)
      return {kind: 'givenUp'}
    case 'paid':
    case 'refused':
      if (mayForget?.(state) === false) return {kind: 'running'}
      await endPayment(attempt, adapter.isOnce && state.kind === 'paid')
      return state.kind === 'paid' ? {...state, total: state.total ?? total, words} : state
    case 'paidOtherwise':
      if (!isBrief && !mayForget?.(state)) return {kind: 'running'}
      await endPayment(attempt, adapter.isOnce)
      if (isBrief) await tellPaidOtherwise(state.total)
      // The stored choice may not be the one that was paid.
      return {...state, kind: 'paid', total: state.total ?? total, words: ''}
    default:
      // Other attempts are kept: paying again repeats the order under its id, in case the first one still arrives.
      if (adapter.idOf === 'none' || isStale(attempt)) await endPayment(attempt)
      return {kind: 'none'}
  }
}

/**
 * "Consultar de nuevo": requests the state for a page that shows it as unclear, even if the end was seen elsewhere
 * since.
 */
export async function askAgain<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  what: string,
  options?: RecallOptions<Receipt, Refusal>,
): Promise<OutcomeOfOne<Receipt, Refusal>> {
  const found = openPayments().findLast(what)
  const state = await recallFound(adapter, what, found, {isBrief: true, ...options})
  if (state.kind === 'givenUp' || (state.kind === 'none' && !(await found))) return {kind: 'running'}
  if (state.kind !== 'none') return state
  await tellNothingPaid()
  return {kind: 'notPaid'}
}

/**
 * Ends the open payments that the user sees in their history: paying the same again is then a new payment. Where the
 * history has no ids, a function recognises them.
 */
export const endSeenPayments = (seen: string[] | ((attempt: Attempt) => boolean)) =>
  openPayments().end(
    attempt =>
      !paymentsInProgress().has(attempt.what) &&
      (typeof seen === 'function' ? !!attempt.order && seen(attempt) : !!attempt.id && seen.includes(attempt.id)),
  )

/**
 * Fetches a list whose entries can't be matched to payments, and ends the open payments that it covers. The states of
 * these payments are requested before the list, so that the list contains all that were paid.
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
    const state = await followPayment(adapter, attempt, {seconds: 0})
    if (state.kind === 'refused' || (state.kind === 'paid' && covers(attempt, state.receipt))) shown.add(attempt.id)
  }
  await Promise.all(open.map(attempt => look(attempt as Sent<Order>)))
  const list = await fetchList()
  if (list !== undefined && isSamePerson()) await endSeenPayments([...shown])
  return list
}
