import {preferences} from '@/platform/preferences'

const kBiometricsPreference = 'kBiometricsPreference'

/** Whether the person unlocks the wallet by finger or face. */
export const getBiometricPreference = async (): Promise<boolean> =>
  (await preferences.read(kBiometricsPreference)) === 'true'

export const saveBiometricsPreference = (isOn: boolean) => preferences.write(kBiometricsPreference, String(isOn))
export const removeBiometricsPreference = () => preferences.remove(kBiometricsPreference)
