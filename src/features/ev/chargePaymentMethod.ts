import {userDataState} from '@/session/appState'
import {heldPaymentMethod, preferredPaymentMethod} from '@/session/payments/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/payments/paymentMethods'

export const canPayCharge = (method: PaymentMethod | undefined) => canPay('charging', method)

/** Returns the payment method for a charge or the plan. */
export const chargePaymentMethod = (chosen?: PaymentMethod, methods = userDataState.current.formasDePago) =>
  heldPaymentMethod(chosen, methods, known => preferredPaymentMethod(known.filter(canPayCharge)))
