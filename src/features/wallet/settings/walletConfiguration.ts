import {makeAutoObservable, runInAction} from 'mobx'
import {replaceRoute} from '@/design/navigation'
import {FirebaseTagEvents} from '@/platform/analytics'
import {getBiometricPreference} from '@/session/keys/biometricPreference'
import {perUser} from '@/session/perUser'

declare module '@/design/navigation' {
  interface Routes {
    '/configuration': undefined
  }
}

/** The state of the wallet's settings. */
class WalletConfigurationState {
  biometrics = false

  constructor() {
    makeAutoObservable(this)
  }
}

export const walletConfiguration = perUser(() => new WalletConfigurationState())

export async function openWalletConfiguration(state = walletConfiguration()): Promise<void> {
  const biometrics = await getBiometricPreference()
  runInAction(() => (state.biometrics = biometrics))
  FirebaseTagEvents.logScreenView(102, '/orvPay_configuracion', 'Orvel Pay - Configuracion')
  replaceRoute('/configuration')
}
