import {userDataState} from '../../session/appState'
import {preferredPaymentMethod} from '../../session/paymentSelection'
import type {PaymentForm} from '../../session/userData'

/** Neither an account of the state's bank nor the wallet pays for electricity. */
const canPay = (method: PaymentForm | undefined) =>
  !!method && method.TipoFormaPago !== 'bes' && method.TipoFormaPago !== 'wallet'

/** With what a charge or the plan is paid unless the person says otherwise: the plan's own method comes first. */
export function chargePaymentMethod(
  planMethodId = '',
  methods = userDataState.current.formasDePago,
): PaymentForm | undefined {
  const ofPlan = planMethodId && methods.find(({CodigoFormaPago}) => CodigoFormaPago === planMethodId)
  const preferred = preferredPaymentMethod(methods)
  return ofPlan || (canPay(preferred) ? preferred : methods.find(canPay))
}
