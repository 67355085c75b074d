import {openRoute} from '../../../design/navigation'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import {authoriseWalletPayment} from '../../wallet'

/** What lets the wallet be charged, where it pays: once, and exactly this amount. Nothing when it may not be. */
export async function authoriseMethod({kind}: PaymentMethod, pesos: number) {
  if (kind !== 'wallet' || pesos === 0) return {wallet: undefined}
  const authorisation = await authoriseWalletPayment(pesos)
  if (authorisation.kind === 'authorised') return {wallet: authorisation.envelope}
  if (authorisation.kind === 'closed') openRoute('/orvelpay/inactiva')
  return undefined
}
