/*
 * Opens the payment method picker with parking's current method passed as chosen, and saves the
 * choice only if it differs.
 */
import {enrolCard, pickPaymentMethod} from '@/features/payments'
import {parkingHome} from '../ParkingHome'
import {setParkingPaymentMethod} from './parkingPayment'

export const parkingMethods = {title: 'Métodos de pago', payee: 'parking'} as const

/** Lets the user choose or add the payment method for parking. */
export async function chooseParkingPaymentMethod({onAdd}: {onAdd?: () => unknown} = {}) {
  const {paymentMethod: current} = parkingHome()
  const addMethod = () => {
    onAdd?.()
    return enrolCard()
  }
  const choice = await pickPaymentMethod({...parkingMethods, chosen: current, addMethod})
  // No choice, or the current code again, saves nothing; with no current method, whichever one is
  // picked is saved.
  if (choice && choice.code !== current?.code) await setParkingPaymentMethod(choice)
}
