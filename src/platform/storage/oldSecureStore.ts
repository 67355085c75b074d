import {deleteItemAsync, getItemAsync} from 'expo-secure-store'

// The system's secure storage cannot list its keys.
const keys = [
  'kAcessTokenKey',
  'kSecretKey',
  'kWalletSessionTokenKey',
  'kWalletSessionSecretKey',
  'wallet_pin',
  'finger_wallet_pin',
  'kClickAndCollectPreferenceKey',
  'kZezSessionTokenKey',
  'kZezSessionSecretKey',
]

/** Secure storage of earlier versions. The app only reads and removes its values. */
export const oldSecureStore = {
  async readAll(): Promise<[key: string, value: string][]> {
    const entries = await Promise.all(keys.map(async key => [key, await getItemAsync(key)] as const))
    return entries.flatMap(([key, value]) => (value === null ? [] : [[key, value]]))
  },
  async remove(key: string): Promise<void> {
    if (keys.includes(key)) await deleteItemAsync(key)
  },
}
