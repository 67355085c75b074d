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
/** How many digits the PIN of the wallet's session has. */
export const kWalletPinLengthKey = 'kWalletPinLengthKey'
export const kPendingWalletSessionKey = 'kPendingWalletSessionKey'

export const walletPins = ['wallet_pin', 'finger_wallet_pin']
const signingKeys = [kAcessTokenKey, kSecretKey]
const walletSessionKeys = [kWalletSessionTokenKey, kWalletSessionSecretKey, kWalletPinLengthKey]

/**
 * Stores the access token, and its secret before it: two tabs that start at the same time may have different sessions,
 * and the stored keys must belong to one of them. On a full phone the stored token stays in use, which is valid until a
 * newer one has signed a request.
 */
export async function saveAccessToken(token = '', secret = credentials.secret): Promise<void> {
  const device = getDeviceId()
  const {accessToken: former} = credentials
  const isRenewed = !!former && secret === credentials.secret && SecurityStoreService.isLasting(kAcessTokenKey)
  if (!isRenewed) Object.assign(credentials, {accessToken: token, secret})
  const store = isRenewed ? 'save' : 'keep'
  if (secret) await SecurityStoreService[store](kSecretKey, device, secret)
  const isStored = await SecurityStoreService[store](kAcessTokenKey, device, token)
  // The user may have signed out meanwhile.
  if (isRenewed && isStored && credentials.accessToken === former) credentials.accessToken = token
}

export async function loadSessionKeys(): Promise<void> {
  const [[token, secret]] = await Promise.all([readKeys(signingKeys), loadWalletSession()])
  // A token is useless without its secret.
  credentials.accessToken = (secret && token) || ''
  credentials.secret = secret ?? ''
}

const readKeys = (keys: string[]) => Promise.all(keys.map(key => SecurityStoreService.read(key, getDeviceId())))
const deleteKeys = (keys: string[]) => Promise.all(keys.map(key => SecurityStoreService.delete(key)))

/** Loads the stored wallet session, which another tab may have replaced. */
export async function loadWalletSession(): Promise<void> {
  const [token, secret, pinLength] = await readKeys(walletSessionKeys)
  const {walletSessionToken: former, isPinNew} = WalletSessionCredentials
  Object.assign(WalletSessionCredentials, {
    walletSessionToken: token,
    walletSessionSecret: secret,
    pinLength: pinLength ? Number(pinLength) : undefined,
    isPinNew: !!token && !!former && (isPinNew || former !== token),
  } satisfies typeof WalletSessionCredentials)
}
whenWrittenElsewhere(kWalletSessionTokenKey, () => void loadWalletSession())

/** Called when the wallet has accepted a PIN: earlier versions of the app have stored sessions without its length. */
export async function notePinLength(length: number): Promise<void> {
  if (WalletSessionCredentials.pinLength === length) return
  WalletSessionCredentials.pinLength = length
  await SecurityStoreService.keep(kWalletPinLengthKey, getDeviceId(), String(length))
}

/**
 * Takes over the token that another tab has renewed, because the previous one expires. If the secret has changed,
 * too, another sign-in has taken place, and this tab's pages must not use its token.
 */
async function takeOverToken(): Promise<void> {
  const [token, secret] = await readKeys(signingKeys)
  if (token && secret === credentials.secret) credentials.accessToken = token
}
whenWrittenElsewhere(kAcessTokenKey, () => void takeOverToken())

/** Deletes all of the user's entries in the secure store. */
export async function clearStoredSessionKeys(): Promise<void> {
  credentials.accessToken = ''
  credentials.secret = ''
  await Promise.all([clearWalletKeys(), deleteKeys(signingKeys)])
}

/** Deletes the wallet's session. */
export async function clearWalletSession(): Promise<void> {
  const none = {walletSessionToken: undefined, walletSessionSecret: undefined, pinLength: undefined, isPinNew: false}
  Object.assign(WalletSessionCredentials, none)
  await deleteKeys(walletSessionKeys)
}

/** Deletes the wallet's session and its PINs. The phone can still sign requests. */
export async function clearWalletKeys(): Promise<void> {
  await Promise.all([
    clearWalletSession(),
    deleteKeys([kPendingWalletSessionKey, ...walletPins]),
    // Unlocking with fingerprint or face is the choice of each user.
    removeBiometricsPreference(),
  ])
}

/** Deletes the PIN that was typed last. The copy for fingerprint or face stays when the user has enabled that. */
export async function deletePinSavedLocally(): Promise<void> {
  const forgetting = SecurityStoreService.delete('wallet_pin')
  if (!(await getBiometricPreference())) await SecurityStoreService.delete('finger_wallet_pin')
  await forgetting
}

/** Returns whether the app was ever registered on this phone. Otherwise nobody can have signed in. */
export const isAppInstalled = async () => !!(await preferences.read('kAppInstalled'))

export async function setAppInstalled(): Promise<void> {
  const error = await preferences.write('kAppInstalled', 'true')
  if (error) firebaseGenericTag('brand_app_exception', {excepcion: String(error)})
}
