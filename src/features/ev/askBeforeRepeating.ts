import type {PaymentAdapter, Sent} from '@/session/payments/paymentAdapter'

/**
 * For orders without an id by which the back end could recognise a repetition: requests the state right before an order is
 * repeated, and sends nothing while the back end may be working on it.
 */
export function askBeforeRepeating<Order, Receipt, Refusal>(
  adapter: PaymentAdapter<Order, Receipt, Refusal>,
): PaymentAdapter<Order, Receipt, Refusal> {
  let sent: Sent<Order> | undefined
  return {
    ...adapter,
    async post(order, id) {
      const state = sent?.order === order ? await adapter.ask!(sent) : undefined
      const mayWork = state?.kind === 'nothing' && (state.isInProcess || state.noResponse)
      return state?.kind === 'paid' || mayWork ? state : adapter.post(order, id)
    },
    ask(attempt) {
      sent = attempt
      return adapter.ask!(attempt)
    },
  }
}
