/* All time limits of a payment, in milliseconds. Adapters add how long the user waits, and the pause between calls. */

/** After a day the user may pay again, even if the back end still says that the payment is open. */
export const maxOpenMs = 24 * 3_600_000

/** The wait ends after this long without any response. */
export const maxSilenceMs = 20_000
/** The wait ends after this long if the back end neither accepts the order nor says that it is in process. */
export const maxIdleMs = 30_000
/** A user who only asks how an earlier payment stands can go on after this long. */
export const maxBriefMs = maxIdleMs
/** Without a connection, that user can go on after this long. */
export const maxBriefSilenceMs = 5000

/** If a price took longer than this, the phone has slept meanwhile, and the user no longer expects to pay. */
export const maxPriceMs = 120_000
/** A phone that has sent no order this long after the tap has slept, too: no wait before the order takes as long. */
export const maxTapMs = 300_000

/** After this long the engine requests the state of an order without a response. A later response still counts. */
export const maxOrderMs = 15_000
/** The back end has this long to respond to a request for the state. */
export const maxRequestMs = 10_000
/** The state in a response counts as the current one for this long after the request. */
export const maxStateAgeMs = 5000
/** Even shortly before the wait ends, a call has this long. */
export const minCallMs = 5000

/** An order without a response may still reach the back end for this long. */
export const maxDeliveryMs = 60_000
/**
 * A lost order may still pay for this long although the bank has refused the repeated one. If it arrives even later, the
 * bank refuses it, too.
 */
export const maxOvertakenMs = 15_000
/** A bank may take this long for an order, while the back end may tell nothing about it. */
export const maxBankMs = 300_000
