import type {Answer, Lost, Refused} from '@/network/operation'
import type {Attempt} from './openPayments'

/** What the back end says of a payment. */
export type PaymentState<Receipt, Refusal> =
  | {
      kind: 'running'
      /** What it gave to ask with. */
      handle?: string
      /** What it says meanwhile. */
      message?: string
      /** For how long it follows the payment, where it says so. */
      seconds?: number
    }
  /** No answer, or one that can't be read: the money may have moved. */
  | {kind: 'silent'}
  | {kind: 'paid'; receipt: Receipt; /** Where the back end tells how much. */ total?: number}
  /** Nothing was paid, and nothing will be. A gateway's no says nothing of an order that was sent before. */
  | {kind: 'refused'; refusal: Refusal; isOfGateway?: boolean}
  /** The back end has never heard of it. */
  | {kind: 'unknown'}
  /** Nobody can tell. */
  | {kind: 'untold'}

/**
 * How a payment stands after its order. `explain` makes its refusal of the back end's; a server that failed has refused
 * nothing, whatever it says, and neither has one that tells of something good in a way that nobody knows.
 */
export function stateAfterOrder<Refusal>(
  answer: Answer<unknown>,
  explain: (refused: Refused) => Refusal,
): PaymentState<never, Refusal> {
  if (answer.kind === 'answer') return {kind: 'running'}
  if (answer.kind === 'lost' || answer.isSignedOut || /^[25]/.test(answer.code)) return {kind: 'silent'}
  return {kind: 'refused', refusal: explain(answer), ...(!answer.code && {isOfGateway: true})}
}

/** The same where a question about it brought no end. */
export function stateWithoutEnd(answer: Refused | Lost): PaymentState<never, never> {
  const code = answer.kind === 'refused' ? answer.code : ''
  if (code === '404') return {kind: 'unknown'}
  return {kind: code.startsWith('2') ? 'running' : 'silent'}
}

/** A payment that has been sent, as its adapter knows it. */
export type Sent<Order> = Omit<Attempt, 'order'> & {order: Order}

/**
 * A way on which something is paid. It says all of this itself and knows nothing of any page, in a file of its own whose
 * name ends in "Adapter": `payment.model.test.ts` finds and attacks every adapter there is.
 */
export type PaymentAdapter<Order, Receipt, Refusal> = {
  /**
   * What the back end takes money for once: an attempt; the thing itself, as a sale or a debt, which may be tried again
   * after a refusal; or nothing, so that each order counts.
   */
  idOf: 'attempt' | 'item' | 'none'
  /** Nobody can pay the same twice: a bill, a sale, a bag. */
  isOnce: boolean
  /** How long a person waits for the end, from their tap on. */
  seconds: number
  /** Milliseconds from one question to the next, however long the answer takes. */
  every: number
  /** Sends the order. The PIN is never stored. */
  post: (order: Order, id: string, pin?: string) => Promise<PaymentState<Receipt, Refusal>>
  /** Never sends anything. */
  ask: ((attempt: Sent<Order>, pin?: string) => Promise<PaymentState<Receipt, Refusal>>) | 'nobody'
}
