import {openRoute} from '@/design/navigation'
import type {Envelope} from '@/network/wallet'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {canWalletPay, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {authoriseWalletPayments, isWalletReady, requireWallet} from '@/features/wallet'

type Words = {
  /** Tells the user that the wallet can't pay now, or not from this phone. Default: the message of all checkouts. */
  tellClosed?: () => unknown
  /** Shown before the PIN page. */
  announce?: () => Promise<unknown>
  /** Authorises later automatic charges. */
  isSubscription?: boolean
}

/** Returns whether the method can pay now, after telling the user if not. */
export async function requireMethod({kind}: PaymentMethod, tellClosed?: Words['tellClosed']): Promise<boolean> {
  if (kind !== 'wallet') return true
  // The wallet may have been opened again since the last request, or closed: then the checkout says so, too.
  if (!canWalletPay() || !(await isWalletSessionStored())) await fetchPaymentMethods()
  if (!tellClosed) return requireWallet()
  const isReady = canWalletPay() && (await isWalletReady())
  if (!isReady) await tellClosed()
  return isReady
}

/**
 * Returns the authorisation with which the wallet can be charged this amount once; other methods need none. Returns
 * `undefined` when the user can't or does not want to pay with the wallet.
 */
export async function authoriseMethod(
  method: PaymentMethod,
  pesos: number,
  words: Words = {},
): Promise<{wallet: Envelope | undefined} | undefined> {
  // After a coupon the price may be 0, which needs no authorisation.
  const envelopes = await authoriseEach(method, pesos || words.isSubscription ? [pesos] : [], words)
  return envelopes && {wallet: envelopes[0]}
}

/** Authorises several payments with one PIN. */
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
  if (authorisation.kind === 'closed') {
    void fetchPaymentMethods()
    await (tellClosed ?? (() => openRoute('/orvelpay/inactiva')))()
  }
  return undefined
}
