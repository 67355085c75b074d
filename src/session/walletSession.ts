import {WalletSessionCredentials} from '../network/wallet/credentials'
import {getDeviceId} from '../platform/device'
import {SecurityStoreService} from './securityStore'
import {kWalletSessionSecretKey, kWalletSessionTokenKey} from './sessionKeys'

/** Keeps the wallet session that the back end has granted. */
export async function saveWalletSession(token = '', secret = ''): Promise<void> {
  WalletSessionCredentials.walletSessionToken = token
  WalletSessionCredentials.walletSessionSecret = secret
  await Promise.all([
    SecurityStoreService.save(kWalletSessionTokenKey, getDeviceId(), token),
    SecurityStoreService.save(kWalletSessionSecretKey, getDeviceId(), secret),
  ])
}

export async function clearWalletSession(): Promise<void> {
  WalletSessionCredentials.walletSessionToken = undefined
  WalletSessionCredentials.walletSessionSecret = undefined
  await Promise.all([kWalletSessionTokenKey, kWalletSessionSecretKey].map(key => SecurityStoreService.delete(key)))
}

/** Whether the wallet can be used without asking for a session first. */
export async function isWalletSessionStored(): Promise<boolean> {
  const keys = [kWalletSessionTokenKey, kWalletSessionSecretKey]
  const values = await Promise.all(keys.map(key => SecurityStoreService.read(key, getDeviceId())))
  return values.every(Boolean)
}
