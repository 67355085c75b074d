import {closeRoute} from '@/design/navigation'
import {type PaymentMethod} from '@/session/payments/paymentMethods'
import {authoriseMethod, tellWalletIsClosed} from '@/features/payments'
import {tagZez} from '../zezEvents'

/** What lets the back end charge the wallet, where it pays; nothing without the PIN, of which the person knows then. */
export async function askWalletEnvelope(
  method: PaymentMethod,
  pesos: number,
  Flujo: 'Spot' | 'ALT',
): Promise<{dataBilletera?: object} | undefined> {
  if (method.kind === 'wallet') tagZez('OrvelPay_Pin', {Flujo})
  const tellClosed = async () => {
    await tellWalletIsClosed()
    // Another way to pay is chosen on the page before.
    closeRoute()
  }
  const authorised = await authoriseMethod(method, pesos, {tellClosed, isSubscription: Flujo === 'ALT'})
  return authorised && (authorised.wallet ? {dataBilletera: authorised.wallet} : {})
}
