import {credentials} from '@/network/credentials'
import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {whenWrittenElsewhere} from '@/platform/storage/secureDatabase'
import {preferences} from '@/platform/preferences'
import {getBiometricPreference, removeBiometricsPreference} from './biometricPreference'
import {SecurityStoreService} from './securityStore'

export const kAcessTokenKey = 'kAcessTokenKey'
export const kSecretKey = 'kSecretKey'
export const kWalletSessionTokenKey = 'kWalletSessionTokenKey'
export const kWalletSessionSecretKey = 'kWalletSessionSecretKey'
export const kPendingWalletSessionKey = 'kPendingWalletSessionKey'

export const walletPins = ['wallet_pin', 'finger_wallet_pin']
const signingKeys = [kAcessTokenKey, kSecretKey]
const walletKeys = [kWalletSessionTokenKey, kWalletSessionSecretKey, kPendingWalletSessionKey, ...walletPins]

/**
 * Its secret is stored first, and each time: two tabs that began at once may have a session each, and what is stored
 * has to be of one. A full phone goes on with the token that it has stored, which stays good as long as no newer one has signed a call.
 */
export async function saveAccessToken(token = '', secret = credentials.secret): Promise<void> {
  const device = getDeviceId()
  const {accessToken: former} = credentials
  const isRenewed = !!former && secret === credentials.secret && SecurityStoreService.isLasting(kAcessTokenKey)
  if (!isRenewed) Object.assign(credentials, {accessToken: token, secret})
  const store = isRenewed ? 'save' : 'keep'
  if (secret) await SecurityStoreService[store](kSecretKey, device, secret)
  const isStored = await SecurityStoreService[store](kAcessTokenKey, device, token)
  // Somebody may have signed out meanwhile.
  if (isRenewed && isStored && credentials.accessToken === former) credentials.accessToken = token
}

export async function loadSessionKeys(): Promise<void> {
  const device = getDeviceId()
  const [token, secret, walletToken, walletSecret] = await Promise.all([
    SecurityStoreService.read(kAcessTokenKey, device),
    SecurityStoreService.read(kSecretKey, device),
    SecurityStoreService.read(kWalletSessionTokenKey, device),
    SecurityStoreService.read(kWalletSessionSecretKey, device),
  ])
  // A token without its secret signs nothing.
  credentials.accessToken = (secret && token) || ''
  credentials.secret = secret ?? ''
  WalletSessionCredentials.walletSessionToken = walletToken
  WalletSessionCredentials.walletSessionSecret = walletSecret
}

/**
 * Another tab has renewed the session's token, and the one before it retires. Whoever has signed in anew there has
 * another secret: what is on this tab's screen is not theirs.
 */
async function takeOverToken(): Promise<void> {
  const [token, secret] = await Promise.all(signingKeys.map(key => SecurityStoreService.read(key, getDeviceId())))
  if (token && secret === credentials.secret) credentials.accessToken = token
}
whenWrittenElsewhere(kAcessTokenKey, () => void takeOverToken())

/** Everything that somebody leaves in the secure store. */
export async function clearStoredSessionKeys(): Promise<void> {
  credentials.accessToken = ''
  credentials.secret = ''
  await Promise.all([clearWalletKeys(), ...signingKeys.map(key => SecurityStoreService.delete(key))])
}

/** The wallet's session and its PINs; the phone can still sign its calls. */
export async function clearWalletKeys(): Promise<void> {
  WalletSessionCredentials.walletSessionToken = undefined
  WalletSessionCredentials.walletSessionSecret = undefined
  WalletSessionCredentials.sessionVersion = undefined
  // Finger or face is each person's own choice.
  await Promise.all([...walletKeys.map(key => SecurityStoreService.delete(key)), removeBiometricsPreference()])
}

/** The PIN that was typed last. Its copy for finger or face stays for those who use them. */
export async function deletePinSavedLocally(): Promise<void> {
  const forgetting = SecurityStoreService.delete('wallet_pin')
  if (!(await getBiometricPreference())) await SecurityStoreService.delete('finger_wallet_pin')
  await forgetting
}

/** Whether it has ever been registered on this phone; only then can somebody have signed in. */
export const isAppInstalled = async () => !!(await preferences.read('kAppInstalled'))

export async function setAppInstalled(): Promise<void> {
  const error = await preferences.write('kAppInstalled', 'true')
  if (error) firebaseGenericTag('brand_app_exception', {excepcion: String(error)})
}
