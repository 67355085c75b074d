import {closeRoute} from '@/design/navigation'
import {type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {authoriseMethod, tellWalletIsClosed} from '@/features/payments'
import {tagZez} from '../zezEvents'

/**
 * Returns the encrypted request that charges the wallet, or `{}` for cards. Returns `undefined` without a valid PIN,
 * after telling the user.
 */
export async function askWalletEnvelope(
  method: PaymentMethod,
  pesos: number,
  Flujo: 'Spot' | 'ALT',
): Promise<{dataBilletera?: object} | undefined> {
  if (method.kind === 'wallet') tagZez('OrvelPay_Pin', {Flujo})
  const tellClosed = async () => {
    await tellWalletIsClosed()
    // The user can choose another payment method on the previous page.
    closeRoute()
  }
  const authorised = await authoriseMethod(method, pesos, {tellClosed, isSubscription: Flujo === 'ALT'})
  return authorised && (authorised.wallet ? {dataBilletera: authorised.wallet} : {})
}
