import {log} from '@/platform/log'
import type {Json} from '../http'
import {credentials} from '../credentials'
import {walletContext} from './certificate'
import {WalletSessionCredentials} from './credentials'
import {buildEncryptedEnvelope, newEnvelopeHeader, walletSigningKey, type Envelope} from './envelope'

/**
 * What another feature sends along with its own payment, so that its back end may charge the wallet. Nothing when it
 * can't be made: then there is no payment to send either. Each one serves once.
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
