import {openRoute} from '@/design/navigation'
import type {Envelope} from '@/network/wallet'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {canWalletPay, type PaymentMethod} from '@/session/payments/paymentMethods'
import {authoriseWalletPayments, isWalletReady, requireWallet} from '@/features/wallet'

type Words = {
  /** Says that the wallet can't pay now, or not from this phone; left out, the words of every checkout. */
  tellClosed?: () => unknown
  /** Comes before the PIN. */
  announce?: () => Promise<unknown>
  /** The wallet is charged later, by itself. */
  isSubscription?: boolean
}

/** Whether this can pay now. The person knows if not. */
export async function requireMethod({kind}: PaymentMethod, tellClosed?: Words['tellClosed']): Promise<boolean> {
  if (kind !== 'wallet') return true
  // It may have been opened again since anybody asked.
  if (!canWalletPay()) await fetchPaymentMethods()
  if (!tellClosed) return requireWallet()
  const isReady = canWalletPay() && (await isWalletReady())
  if (!isReady) await tellClosed()
  return isReady
}

/**
 * What lets the wallet be charged, where it pays: once, and exactly this amount. Nothing when it may not be, of which
 * the person knows then.
 */
export async function authoriseMethod(
  method: PaymentMethod,
  pesos: number,
  words: Words = {},
): Promise<{wallet: Envelope | undefined} | undefined> {
  // A coupon may have left nothing to pay.
  const envelopes = await authoriseEach(method, pesos || words.isSubscription ? [pesos] : [], words)
  return envelopes && {wallet: envelopes[0]}
}

/** The same for several payments at once, with one PIN. */
export async function authoriseEach(
  method: PaymentMethod,
  amounts: number[],
  {tellClosed, announce, isSubscription = false}: Words = {},
): Promise<Envelope[] | undefined> {
  if (method.kind !== 'wallet' || !amounts.length) return []
  if (!(await requireMethod(method, tellClosed))) return undefined
  await announce?.()
  const authorisation = await authoriseWalletPayments(amounts, {isSubscription})
  if (authorisation.kind === 'authorised') return authorisation.envelopes
  if (authorisation.kind === 'closed') await (tellClosed ?? (() => openRoute('/orvelpay/inactiva')))()
  return undefined
}
