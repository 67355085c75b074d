import {userDataState} from '@/session/appState'
import {preferredPaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/payments/paymentMethods'

export const canPayCharge = (method: PaymentMethod | undefined) => canPay('charging', method)

/** With what a charge or the plan is paid unless the person says otherwise: the plan's own method comes first. */
export function chargePaymentMethod(
  planMethodId = '',
  methods = userDataState.current.formasDePago,
): PaymentMethod | undefined {
  const ofPlan = planMethodId && methods.find(({code}) => code === planMethodId)
  return ofPlan || preferredPaymentMethod(methods.filter(canPayCharge))
}
