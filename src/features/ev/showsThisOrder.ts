import type {Sent} from '@/session/payments/paymentAdapter'

/** Milliseconds after an order was taken in which the back end may still show how an earlier try ended. */
const maxLagMs = 5000

/**
 * Returns whether the back end's state belongs to this order, and not to an earlier try. If the phone's clock was set
 * back since, `sentAt` lies in the future.
 */
export const showsThisOrder = ({isTaken, sentAt}: Pick<Sent<unknown>, 'isTaken' | 'sentAt'>) =>
  isTaken && Math.abs(Date.now() - sentAt) >= maxLagMs
