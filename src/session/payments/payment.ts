import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {endWaits} from '@/design/waiting'
import {generateTransactionId} from '@/network/transactionId'
import {perUser, rememberPerson} from '../perUser'
import {
  tellEarlierIsPaid,
  tellEarlierIsRunning,
  tellElsewhere,
  tellNoRoom,
  tellNothingPaid,
  tellPaidOtherwise,
  tellTotalChanged,
  wantsAnother,
} from './paymentMessages'
import {followPayment, type LastMessage, type PaymentState, type Unsent} from './followPayment'
import {openPayments, type Attempt} from './openPayments'
import type {OrderEvidence, PaymentAdapter, Sent} from './paymentAdapter'
import {maxBriefMs, maxOpenMs} from './paymentLimits'
import {WaitClock} from './waitClock'

/*
 * How a payment ends:
 *
 *             what it means                                    what the user sees
 *   paid      the money has moved, perhaps with an earlier     the receipt
 *             payment of the same item. With `total` 0 the
 *             item has ended without a payment
 *   refused   no money has moved                               the reason
 *   running   the end is not known yet                         "sigue en proceso", mostly with "Consultar de nuevo"
 *   notPaid   no new order was sent, or none has arrived       a message has told why; the checkout stays open
 *   earlier   an earlier payment kept this one from being      a message has told how that one stands
 *             sent. `payOnce` turns this into the result of
 *             that payment
 */

type Chosen = {
  /** The pesos on the button. */
  total: number
  /** Describes the user's choice: amount, product, tip, coupon and card. */
  words: string
}

/** What the user wants to pay now. */
export type Payment<Order, Receipt, Refusal> = Chosen & {
  /**
   * Names the item, for example `cuenta:123`, without the payment method: another card must not pay it a second time.
   */
  what: string
  /** Id of the attempt or of the item, as the adapter's `idOf` says; empty for `none`, which is stored under a new id. */
  id: string
  order: Order
  /**
   * Fetches the current price right before the order is sent. If it returns `undefined`, it has told the user why.
   * `fixed` where the order names the total and the back end takes no other, or where the price never changes.
   */
  price: 'fixed' | (() => Promise<number | undefined>)
  pin?: string
  /** Called with what each response of the back end proves. */
  onState?: (evidence: OrderEvidence<Receipt, Refusal>) => unknown
  /** The page on which the user pays. By default the one in front, but a link may open another one during the PIN. */
  page?: PageHandle
  /** The caller tells the end to a user who has left the page. By default a toast does. */
  isToldByCaller?: boolean
}

/** Outcome for an item that can be paid only once. */
export type OutcomeOfOne<Receipt, Refusal> =
  /** With the total and the choice that were really paid, perhaps by an earlier payment. */
  | ({kind: 'paid'; receipt: Receipt} & Chosen)
  | {kind: 'refused'; refusal: Refusal}
  | ({kind: 'running'; /** The back end did not respond. */ isSilent?: boolean} & LastMessage)
  | {kind: 'notPaid'}

export type Outcome<Receipt, Refusal> =
  OutcomeOfOne<Receipt, Refusal> | ({kind: 'earlier'; paid?: {receipt: Receipt}} & Chosen)

/** Whether the payment is more than a day old. One that lies as far in the future comes from a wrong clock. */
export const isStale = ({sentAt}: Pick<Attempt, 'sentAt'>) => Math.abs(Date.now() - sentAt) > maxOpenMs

/** The last payment of each item, as long as it is followed. */
class PaymentsInProgress extends Map<string, Chosen & {end: Promise<unknown>}> {
  /** Removes the waiting overlay at sign-out: the flows that opened it never resume to do so. */
  dispose() {
    if (this.size) endWaits()
  }
}

export const paymentsInProgress = perUser(() => new PaymentsInProgress())

const areAlike = (one: Chosen, other: Chosen) => one.total === other.total && one.words === other.words

/**
 * Pays, and follows the payment to its end. An earlier payment of the same item, even from before a restart, is settled
 * first. After a sign-out the promise never resolves, so that the caller does not continue in front of the next user.
 */
export function pay<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  payment: Payment<Order, Receipt, Refusal>,
): Promise<Outcome<Receipt, Refusal>> {
  const {what, total, words} = payment
  const isSamePerson = rememberPerson()
  const underWay = paymentsInProgress()
  const last = underWay.get(what)
  const lastEnd = last?.end as Promise<Outcome<Receipt, Refusal>> | undefined
  // Two taps with the same choice are one payment. Another choice waits until the earlier payment has ended.
  const end = last && lastEnd && areAlike(last, payment) ? lastEnd : begin(adapter, payment, lastEnd)
  if (end !== lastEnd) {
    underWay.set(what, {total, words, end})
    const forget = () => {
      if (underWay.get(what)?.end === end) underWay.delete(what)
    }
    end.then(forget, forget)
    const {page = pageInFront()} = payment
    if (!payment.isToldByCaller) {
      void end.then(outcome => {
        // An item that has ended without a payment, such as a cancelled purchase, cost nothing.
        const isFree = outcome.kind === 'paid' && outcome.total === 0 && total > 0
        if (isSamePerson()) tellElsewhere(page, isFree ? 'refused' : outcome.kind, words)
      })
    }
  }
  return end.then(outcome => (isSamePerson() ? outcome : new Promise(() => {})))
}

/** Pays an item that can be paid only once: an earlier payment counts as this one, even with another choice. */
export async function payOnce<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  payment: Payment<Order, Receipt, Refusal>,
): Promise<OutcomeOfOne<Receipt, Refusal>> {
  const outcome = await pay(adapter, payment)
  if (outcome.kind !== 'earlier') return outcome
  const {paid, total, words} = outcome
  return paid ? {kind: 'paid', ...paid, total, words} : {kind: 'running'}
}

async function begin<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
  payment: Payment<Order, Receipt, Refusal>,
  before: Promise<Outcome<Receipt, Refusal>> | undefined,
): Promise<Outcome<Receipt, Refusal>> {
  const {what, total, words, price, pin, onState} = payment
  const isSamePerson = rememberPerson()
  let clock = new WaitClock()
  // Where the earlier order is a payment of its own, the user need not wait for its end.
  const justNow = before && (await clock.until(before, takesOne(adapter) ? undefined : maxBriefMs))
  if (justNow?.kind === 'paid') return tellPaid(adapter, payment, justNow, justNow.receipt)
  if (justNow?.kind === 'earlier' && justNow.paid) return tellPaid(adapter, payment, justNow, justNow.paid.receipt)

  let hasAgreed = false
  const agree = async (): Promise<Unsent | undefined> => {
    const now = price === 'fixed' ? total : await price()
    if (now === undefined) return {kind: 'priceUnavailable'}
    if (now > total) return {kind: 'priceIncreased'}
    hasAgreed = true
    return undefined
  }
  const options = {pin, onState, agree}
  let rival: Attempt | undefined
  let isDecided = false
  for (const earlier of await findEarlier<Order>(payment)) {
    if (!isSamePerson()) return {kind: 'running'}
    const isAlike = areAlike(earlier, payment)
    // The user wants another one, whatever becomes of those before.
    if (isDecided && !isAlike) continue
    if (isAlike) openPayments().noteFollowed(earlier)
    const follow = isAlike ? options : {pin, isBrief: true, seconds: maxBriefMs / 1000}
    const state = await followPayment(adapter, earlier, {...follow, clock})
    if (!isSamePerson()) return {kind: 'running'}
    // The earlier order stands for this payment, and so does its outcome. It may also be refused only because its
    // authorisation has expired since: then the new one is sent.
    if (hasAgreed && state.kind !== 'refused') return settle(adapter, earlier, state)
    const outcome = await settleEarlier(adapter, payment, earlier, state)
    if (outcome) return outcome
    isDecided = state.kind !== 'refused' && state.kind !== 'notFound'
    if (state.kind === 'undetermined' && takesOne(adapter)) rival = earlier
    // The user has just tapped "Hacer otra".
    else if (isDecided) clock = new WaitClock()
  }
  if (!isSamePerson()) return {kind: 'running'}
  const id = payment.id || generateTransactionId()
  const {order} = payment
  const sent = {sentAt: 0, lost: 0, isTaken: false, handle: '', rivalSentAt: rival?.sentAt}
  const attempt = {what, id, order, total, words, ...sent}
  const state = await followPayment(adapter, attempt, {...options, clock, rival})
  return isSamePerson() ? settle(adapter, attempt, state) : {kind: 'running'}
}

/**
 * Returns the open payments of the same item, the latest first. The one with the same choice is the last: when that was
 * sent, the user had decided about those before.
 */
async function findEarlier<Order>(payment: Chosen & {what: string}): Promise<Sent<Order>[]> {
  const open = (await openPayments().findAll(payment.what)) as Sent<Order>[]
  const alike = open.findIndex(earlier => areAlike(earlier, payment))
  return alike < 0 ? open : open.slice(0, alike + 1)
}

/** Whether the back end takes only one of two orders for the same item. */
export const takesOne = ({idOf, isOnce}: Pick<PaymentAdapter<never, never, never>, 'idOf' | 'isOnce'>) =>
  idOf === 'item' && isOnce

/**
 * Returns the outcome if an earlier payment of the same item decides it, and `undefined` if a new order may be sent.
 */
async function settleEarlier<Order, Receipt, Refusal>(
  {idOf, isOnce}: PaymentAdapter<Order, Receipt, Refusal>,
  payment: Chosen,
  earlier: Sent<Order>,
  state: PaymentState<Receipt, Refusal>,
): Promise<Outcome<Receipt, Refusal> | undefined> {
  const {total, words} = earlier
  const isAlike = areAlike(earlier, payment)
  // How the earlier one ended can't be found out now or after a day, or the user wants something else.
  const mayPayAnother = state.kind === 'undetermined' || isStale(earlier) || !(isAlike || isOnce)
  switch (state.kind) {
    case 'refused':
    case 'notFound':
      await endPayment(earlier)
      return undefined
    case 'paid':
      await endPayment(earlier, isOnce)
      return tellPaid({idOf, isOnce}, payment, {...earlier, total: state.total ?? total}, state.receipt)
    case 'running':
    case 'noResponse':
    case 'undetermined':
      if (state.kind === 'undetermined' && takesOne({idOf, isOnce})) return undefined
      if (mayPayAnother) {
        if (!(await wantsAnother(words))) return {kind: 'earlier', total, words}
        if (isStale(earlier)) await endPayment(earlier)
        return undefined
      }
      if (isAlike) return settle({isOnce}, earlier, state)
      await tellEarlierIsRunning(words)
      return {kind: 'earlier', total, words}
    default:
      return settle({isOnce}, earlier, state)
  }
}

/**
 * Says that an earlier payment succeeded, unless it is exactly what the user wants to pay now and can be paid only
 * once.
 */
async function tellPaid<Receipt>(
  {idOf, isOnce}: Pick<PaymentAdapter<never, never, never>, 'idOf' | 'isOnce'>,
  payment: Chosen,
  {total, words, sentAt = Date.now()}: Chosen & Partial<Pick<Attempt, 'sentAt'>>,
  receipt: Receipt,
): Promise<Outcome<Receipt, never>> {
  const isItem = takesOne({idOf, isOnce})
  // A payment of more than a day ago is not the same, even if it looks alike: last month's bill is not this month's.
  const isSame = areAlike(payment, {total, words}) && (isItem || !isStale({sentAt}))
  if (isSame && isOnce) return {kind: 'paid', receipt, total, words}
  await (isItem ? tellPaidOtherwise(total) : tellEarlierIsPaid(words, isSame))
  return {kind: 'earlier', total, words, paid: {receipt}}
}

/** Turns the final state into an outcome, and shows a message if the user would not expect it. */
async function settle<Receipt, Refusal>(
  {isOnce}: Pick<PaymentAdapter<never, never, never>, 'isOnce'>,
  attempt: Pick<Attempt, 'what' | 'id' | 'total' | 'words'>,
  state: PaymentState<Receipt, Refusal>,
): Promise<OutcomeOfOne<Receipt, Refusal>> {
  const {total, words} = attempt
  switch (state.kind) {
    case 'running':
    case 'undetermined':
    case 'slept':
      return {...state, kind: 'running'}
    case 'noResponse':
      return {...state, kind: 'running', isSilent: true}
    case 'priceIncreased':
      tellTotalChanged()
      return {kind: 'notPaid'}
    case 'priceUnavailable':
      return {kind: 'notPaid'}
    case 'notStored':
      await tellNoRoom()
      return {kind: 'notPaid'}
  }
  await endPayment(attempt, isOnce && state.kind !== 'refused' && state.kind !== 'notFound')
  if (state.kind === 'refused') return {kind: 'refused', refusal: state.refusal}
  if (state.kind === 'notFound') {
    await tellNothingPaid()
    return {kind: 'notPaid'}
  }
  const {receipt, total: paid = total} = state
  if (state.kind === 'paidOtherwise' || paid !== total) await tellPaidOtherwise(state.total)
  return {kind: 'paid', receipt, total: paid, words}
}

/** Forgets an attempt whose end is known. When an item is paid that can be paid only once, all others for it end, too. */
export const endPayment = ({what, id}: Pick<Attempt, 'what' | 'id'>, isItemPaid = false) =>
  openPayments().end(attempt => attempt.what === what && (isItemPaid || attempt.id === id))
