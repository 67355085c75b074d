import {log} from '@/platform/log'
import type {Json} from '../http'
import {credentials} from '../credentials'
import {walletContext} from './certificate'
import {WalletSessionCredentials} from './credentials'
import {buildEncryptedEnvelope, newEnvelopeHeader, walletSigningKey, type Envelope} from './envelope'

/**
 * Creates the authorisation that another feature sends with its payment, so that its back end can charge the wallet.
 * Each one counts once. Returns `undefined` when it can't be created: then the payment must not be sent, either.
 */
export function preauthorizeWalletPayment(
  data: Json,
  pin: string,
  operation: 'gateway_retiros_preautorizar' | 'gateway_suscripciones_crear' = 'gateway_retiros_preautorizar',
): Envelope | undefined {
  const {walletSessionToken = '', walletSessionSecret = ''} = WalletSessionCredentials
  const body = {
    billetera_token: walletSessionToken,
    access_token: credentials.accessToken,
    sesionPin: pin,
    transaccionTipo: operation,
    data,
  }
  try {
    return buildEncryptedEnvelope(walletContext(), body, newEnvelopeHeader(), walletSessionSecret, walletSigningKey)
  } catch (error) {
    log.error('userWantsToPayWithWallet # ', error)
    return undefined
  }
}
