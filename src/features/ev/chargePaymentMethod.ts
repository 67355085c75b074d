import {userDataState} from '../../session/appState'
import {preferredPaymentMethod} from '../../session/payments/paymentSelection'
import type {PaymentForm} from '../../session/userData'

/** Neither an account of the state's bank nor the wallet pays for electricity. */
export const canPayCharge = (method: PaymentForm | undefined): method is PaymentForm =>
  !!method && method.TipoFormaPago !== 'bes' && method.TipoFormaPago !== 'wallet'

/** With what a charge or the plan is paid unless the person says otherwise: the plan's own method comes first. */
export function chargePaymentMethod(
  planMethodId = '',
  methods = userDataState.current.formasDePago,
): PaymentForm | undefined {
  const ofPlan = planMethodId && methods.find(({CodigoFormaPago}) => CodigoFormaPago === planMethodId)
  const preferred = preferredPaymentMethod(methods)
  return ofPlan || (canPayCharge(preferred) ? preferred : methods.find(canPayCharge))
}
