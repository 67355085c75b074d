import type {Sent} from '@/session/payments/paymentAdapter'

/** Milliseconds after an order was taken in which the back end may still show how an earlier try ended. */
const maxLagMs = 5000

/** An order of the future was sent before the clock was set back. */
export const showsThisOrder = ({isTaken, sentAt}: Pick<Sent<unknown>, 'isTaken' | 'sentAt'>) =>
  isTaken && Math.abs(Date.now() - sentAt) >= maxLagMs
