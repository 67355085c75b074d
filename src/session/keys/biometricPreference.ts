import {preferences} from '@/platform/preferences'

const kBiometricsPreference = 'kBiometricsPreference'

/** Whether the user unlocks the wallet with fingerprint or face. */
export const getBiometricPreference = async (): Promise<boolean> =>
  (await preferences.read(kBiometricsPreference)) === 'true'

export const saveBiometricsPreference = (isOn: boolean) => preferences.write(kBiometricsPreference, String(isOn))
export const removeBiometricsPreference = () => preferences.remove(kBiometricsPreference)
