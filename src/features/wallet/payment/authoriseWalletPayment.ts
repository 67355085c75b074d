import {showAlert, showUnexpectedError} from '@/design/dialogs'
import {preauthorizeWalletPayment, type Envelope} from '@/network/wallet'
import {userDataState} from '@/session/appState'
import {isWalletSessionStored} from '@/session/keys/walletSession'
import {canWalletPay} from '@/session/paymentMethods/paymentMethods'
import {requestPinAuthorization} from '@/features/pin'

export type WalletAuthorisation =
  /** One envelope for each amount. Each may be sent once, in the request of the feature that is being paid. */
  | {kind: 'authorised'; envelopes: Envelope[]}
  | {kind: 'cancelled'}
  /** The wallet session is closed: the user has to recover the wallet. */
  | {kind: 'closed'}

/** Returns whether the user has a wallet with a session on this phone. */
export const isWalletReady = async () =>
  userDataState.current.usuario.estadoBilletera !== 'none' && (await isWalletSessionStored())

/** Returns whether the wallet can pay, and tells the user when it can't. */
export async function requireWallet(): Promise<boolean> {
  if (canWalletPay() && (await isWalletReady())) return true
  await showAlert({
    kind: 'error',
    title: '¡No hemos podido hacer tu pago!',
    message:
      'No hemos podido realizar tu pago. Para pagar tienes que recuperar tu cuenta Orvel Pay o cambiar tu medio de pago.',
    primaryLabel: 'Entendido',
  })
  return false
}

/**
 * Asks for the PIN, and encrypts an authorisation for each amount, with which the back end of the feature that is being
 * paid charges the wallet once. With `isSubscription`, it authorises later charges. Without an authorisation nothing
 * may be sent.
 */
export async function authoriseWalletPayments(
  amounts: number[],
  {isSubscription = false} = {},
): Promise<WalletAuthorisation> {
  const {pinStatus, pin} = await requestPinAuthorization()
  if (pinStatus !== 'valid') return {kind: pinStatus === 'cancel' ? 'cancelled' : 'closed'}
  const operation = isSubscription ? 'gateway_suscripciones_crear' : 'gateway_retiros_preautorizar'
  const envelopes = amounts.flatMap(monto => preauthorizeWalletPayment({monto}, pin, operation) ?? [])
  if (envelopes.length === amounts.length) return {kind: 'authorised', envelopes}
  await showUnexpectedError()
  return {kind: 'cancelled'}
}
