import {userDataState} from '@/session/appState'
import {preferredPaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/payments/paymentMethods'

export const canPayCharge = (method: PaymentMethod | undefined) => canPay('charging', method)

/** With what a charge or the plan is paid: what somebody has chosen, as long as they have it. */
export const chargePaymentMethod = (
  chosen: Pick<PaymentMethod, 'code'> | undefined,
  methods = userDataState.current.formasDePago,
): PaymentMethod | undefined =>
  methods.find(({code}) => code === chosen?.code) ?? preferredPaymentMethod(methods.filter(canPayCharge))
