import {userDataState} from '@/session/appState'
import {heldPaymentMethod, preferredPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {canPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'

export const canPayCharge = (method: PaymentMethod | undefined) => canPay('charging', method)

/** Returns the payment method for a charge or the plan. */
export const chargePaymentMethod = (chosen?: PaymentMethod, methods = userDataState.current.formasDePago) =>
  heldPaymentMethod(chosen, methods, known => preferredPaymentMethod(known.filter(canPayCharge)))
