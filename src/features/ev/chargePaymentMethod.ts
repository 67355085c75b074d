import {userDataState} from '../../session/appState'
import {preferredPaymentMethod} from '../../session/payments/paymentSelection'
import type {PaymentMethod} from '../../session/payments/paymentMethods'

/** Neither an account of the state's bank nor the wallet pays for electricity. */
export const canPayCharge = (method: PaymentMethod | undefined): method is PaymentMethod =>
  !!method && method.kind !== 'bes' && method.kind !== 'wallet'

/** With what a charge or the plan is paid unless the person says otherwise: the plan's own method comes first. */
export function chargePaymentMethod(
  planMethodId = '',
  methods = userDataState.current.formasDePago,
): PaymentMethod | undefined {
  const ofPlan = planMethodId && methods.find(({code}) => code === planMethodId)
  const preferred = preferredPaymentMethod(methods)
  return ofPlan || (canPayCharge(preferred) ? preferred : methods.find(canPayCharge))
}
