import type {ApiResponse} from '@/network/apiClient'
import {codeIn, isUnauthorized, messageOf} from '@/network/http'
import {turnedAway, type Answer, type Lost, type Refused} from '@/network/operation'
import type {Attempt} from './openPayments'

/** The back end has accepted the order. */
export type OrderTaken = {
  kind: 'taken'
  /** Returned by the back end. Requests for the payment's state need it. */
  handle?: string
  /** Seconds that the app waits for the end of the payment, counted from this response. */
  seconds?: number
  message?: string
}
export type PaymentMade<Receipt> = {
  kind: 'paid'
  receipt: Receipt
  /**
   * Pesos, where the back end tells them: another phone may have paid another amount. 0 if the item has ended without a
   * payment, for example because the shop has cancelled it.
   */
  total?: number
}
export type PaymentRefused<Refusal> = {
  kind: 'refused'
  refusal: Refusal
  /** The reason, for the page that is shown as long as an earlier order may still pay. */
  message?: string
  /** A gateway turned the order away unread, which says nothing about an earlier order that has no response. */
  isOfGateway?: boolean
}
/** A response that proves nothing about money. */
export type NoEvidence<Refusal = never> = {
  kind: 'nothing'
  /** Shown on the page that waits for the end. */
  message?: string
  /** There was no usable response: after a while without any the wait ends early. */
  noResponse?: true
  /** The server says that it has no order under this id. Not for `{}`, a bare HTTP 404 or "still open". */
  notFound?: true
  /** The server says that it works on an order with this id. The sale of a till may also still wait for one. */
  isInProcess?: boolean
  /** The server says that the item is not paid yet, but not whether it works on an order for it. */
  isUnpaid?: boolean
  /** The server failed and gave a reason: a refusal once it gives the same reason for the repeated order. */
  failure?: Refusal
}

/** What a request for the state of a payment proves. */
export type PaymentEvidence<Receipt, Refusal> = PaymentMade<Receipt> | PaymentRefused<Refusal> | NoEvidence<Refusal>
/** What the response to an order proves. */
export type OrderEvidence<Receipt, Refusal> = OrderTaken | PaymentEvidence<Receipt, Refusal>

/** Whether the back end may be working on an order: it says so, or does not respond. */
export const mayBeAtWork = (evidence: OrderEvidence<unknown, unknown>): boolean =>
  evidence.kind === 'nothing' && !!(evidence.noResponse || evidence.isInProcess)

/** A payment that has been sent, as its adapter knows it. */
export type Sent<Order> = Omit<Attempt, 'order'> & {order: Order}

/**
 * How one kind of payment is sent and queried. An adapter only reports what a response proves: "taken", "paid" and
 * "refused" each need a value that means just that, and everything else is `nothing`. The engine alone decides when to
 * send, when to ask and how the payment ended.
 *
 * Each adapter has a file of its own whose name ends in "Adapter": `payment.answers.test.ts` and
 * `payment.model.test.ts` find them by that.
 */
export type PaymentAdapter<Order, Receipt, Refusal> = {
  /**
   * What the back end takes money for once: an attempt; an item, such as a sale or a debt, which can be tried again
   * under the same id after a refusal; or `none`: each order counts.
   */
  idOf: 'attempt' | 'item' | 'none'
  /** Whether the item can be paid only once, such as a bill, a sale or a parcel. */
  isOnce: boolean
  /** Seconds that the user waits for the end of the payment, counted from the tap. Without any news the wait is shorter. */
  seconds: number
  /**
   * Seconds that the back end may take to respond to an order, if they are more than 30. Until then the user waits, even
   * if the back end says that it has no such order.
   */
  secondsToAccept?: number
  /** Milliseconds between two requests for the state, and between an order and the first request. */
  every: number
  /** The back end takes a repeated order for a new one: none is sent while it may be working on the first. */
  takesRepetitionAsNew?: true
  /** Sends the order. The PIN is never stored. */
  post: (order: Order, id: string, pin?: string) => Promise<OrderEvidence<Receipt, Refusal>>
  /** Requests the state and never sends an order. Left out if the back end has no such request. */
  ask?: (attempt: Sent<Order>, pin?: string) => Promise<PaymentEvidence<Receipt, Refusal>>
}

type OrderReading = {
  /** Codes from 500 on with which this operation refuses an order. With all others the server has failed. */
  refuses?: string[]
}

/**
 * Reads the response to an order, of `askOperation`, `askPath`, `askGateway` or `postOrder`. Any 4xx except 408 refuses
 * the order, as HTTP status or as code in the body, and so do the codes in `refuses`. A server that failed has refused
 * nothing. `taken` only means that no such code refuses the order: if the response contains a further code, the adapter
 * still has to read it.
 */
export function readOrderResponse<Refusal>(
  response: Answer<unknown> | ApiResponse,
  explain: (refused: Refused) => Refusal,
  {refuses = []}: OrderReading = {},
): OrderTaken | PaymentRefused<Refusal> | NoEvidence<Refusal> {
  const answer = 'kind' in response ? response : answerOf(response)
  if (answer.kind === 'answer') return {kind: 'taken'}
  if (answer.kind === 'lost') return failureOf(answer, explain)
  // The session has ended, and the app starts again.
  if (answer.isSignedOut) return {kind: 'nothing', noResponse: true}
  // A gateway refuses with an HTTP status. Without one, a message may also mean "we have received your payment".
  if (!answer.code && answer.status === undefined && answer.message) return failureOf(answer, explain)
  if (refuses.includes(answer.code) || !/^([25]|408$)/.test(answer.code)) {
    const {message, code} = answer
    return {kind: 'refused', refusal: explain(answer), ...(code ? {message} : {isOfGateway: true})}
  }
  return failureOf(answer, explain)
}

/**
 * Returns whether a payment state means "refused". An unknown state proves nothing: it may be a new one for "in
 * process".
 */
export const isRefusedState = (state = '') => /NOK|RECHAZ|ANULAD|FALLID|ERROR/i.test(state)

/**
 * Reads the response to a request for the state of a payment when it tells no state: "206, still open" or "404,
 * unknown".
 */
export function readMissingState(response: Refused | Lost): NoEvidence {
  if (response.kind === 'lost' || response.isSignedOut) return {kind: 'nothing', noResponse: true}
  const {code, message} = response
  if (code === '404') return {kind: 'nothing', notFound: true}
  return code.startsWith('2') ? {kind: 'nothing', isInProcess: true, message} : {kind: 'nothing'}
}

function failureOf<Refusal>(answer: Lost | Refused, explain: (refused: Refused) => Refusal): NoEvidence<Refusal> {
  const {message, status = 0} = answer
  if (!message) return answer.kind === 'lost' ? {kind: 'nothing', noResponse: true} : {kind: 'nothing'}
  const refused: Refused =
    answer.kind === 'refused' ? answer : {kind: 'refused', message, code: String(status), details: {}}
  return {kind: 'nothing', message, failure: explain(refused)}
}

/** Reads a response of `postOrder` like one of `askOperation`. */
function answerOf({hasError, statusCode: status, jsonResponse: details}: ApiResponse): Answer<unknown> {
  const message = messageOf(details)
  const code = codeIn(details)
  if (isUnauthorized(status)) return {kind: 'refused', message, code: String(status), details, isSignedOut: true}
  if (status >= 400 && status < 500) return turnedAway(status, message || undefined, details)
  if (status >= 200 && status < 300 && /^[45]/.test(code)) return {kind: 'refused', message, code, details}
  return hasError ? {kind: 'lost', status, message} : {kind: 'answer', data: details.data}
}
