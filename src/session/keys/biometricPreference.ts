import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'

const kBiometricsPreference = 'kBiometricsPreference'

/** Whether the person unlocks the wallet by finger or face. */
export async function getBiometricPreference(): Promise<boolean> {
  try {
    return (await preferences.read(kBiometricsPreference)) === 'true'
  } catch (error) {
    log.debug('Exception retrieving biometric preference on SharedPreferences: ', error)
    return false
  }
}

export async function saveBiometricsPreference(isOn: boolean): Promise<void> {
  try {
    await preferences.write(kBiometricsPreference, String(isOn))
  } catch (error) {
    log.debug('Exception saving biometric preference on SharedPreferences: ', error)
  }
}

export async function removeBiometricsPreference(): Promise<void> {
  try {
    await preferences.remove(kBiometricsPreference)
  } catch (error) {
    log.debug('Exception removing biometric preference on SharedPreferences: ', error)
  }
}
