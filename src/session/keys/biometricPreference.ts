import {observable, runInAction} from 'mobx'
import {preferences} from '@/platform/preferences'

/* Whether the user unlocks the wallet with fingerprint or face. */

const kBiometricsPreference = 'kBiometricsPreference'

const lastKnown = observable.box(false)

function note(isOn: boolean) {
  runInAction(() => lastKnown.set(isOn))
  return isOn
}

/** The preference for a page that is open while it changes. `getBiometricPreference` has to read it first. */
export const isBiometricUnlockOn = () => lastKnown.get()

export const getBiometricPreference = async (): Promise<boolean> =>
  note((await preferences.read(kBiometricsPreference)) === 'true')

export async function saveBiometricsPreference(isOn: boolean): Promise<void> {
  await preferences.write(kBiometricsPreference, String(isOn))
  note(isOn)
}

export async function removeBiometricsPreference(): Promise<void> {
  await preferences.remove(kBiometricsPreference)
  note(false)
}
