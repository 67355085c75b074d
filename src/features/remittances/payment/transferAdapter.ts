/*
 * Connects the shared payment routine with the remittances engine: `post` sends the order and
 * `ask` looks up its result under the same id. When the transfer was paid, that id is added to the
 * receipt, because the success page needs it for tracking.
 */
import {AmplitudService} from '@/platform/analytics'
import type {PaymentAdapter} from '@/session/payments/paymentAdapter'
import {
  paymentEngineGet,
  paymentEngineInit,
  type PaymentOrder,
  type PaymentRefusal,
  type PaymentTexts,
} from '../remittancesApi'

/** A transfer abroad, at the price of a simulation. */
export const transferAdapter: PaymentAdapter<PaymentOrder, PaymentTexts & {transactionId: string}, PaymentRefusal> = {
  idOf: 'attempt',
  isOnce: false,
  seconds: 8,
  every: 4000,
  post: (order, id) => paymentEngineInit(id, order),
  async ask({id, order: {monto}}) {
    const evidence = await paymentEngineGet(id, answer =>
      AmplitudService.logEvent('respuestaPago', {respuesta_pago: answer, monto, funnel: 'Remesas'}),
    )
    return evidence.kind === 'paid' ? {...evidence, receipt: {...evidence.receipt, transactionId: id}} : evidence
  },
}
