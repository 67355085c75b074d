import {openRoute} from '../../../design/navigation'
import type {PaymentForm} from '../../../session/userData'
import {authoriseWalletPayment} from '../../wallet'

/** What lets the wallet be charged, where it pays: once, and exactly this amount. Nothing when it may not be. */
export async function authoriseMethod({TipoFormaPago}: PaymentForm, pesos: number) {
  if (TipoFormaPago !== 'wallet' || pesos === 0) return {wallet: undefined}
  const authorisation = await authoriseWalletPayment(pesos)
  if (authorisation.kind === 'authorised') return {wallet: authorisation.envelope}
  if (authorisation.kind === 'closed') openRoute('/orvelpay/inactiva')
  return undefined
}
