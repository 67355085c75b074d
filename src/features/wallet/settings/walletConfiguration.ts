/*
 * Opens the wallet's settings in place of the current page, after loading the biometric
 * preference, which that page reads synchronously while it renders.
 */
import {replaceRoute} from '@/design/navigation'
import {FirebaseTagEvents} from '@/platform/analytics'
import {getBiometricPreference} from '@/session/keys/biometricPreference'

declare module '@/design/navigation' {
  interface Routes {
    '/configuration': undefined
  }
}

export async function openWalletConfiguration(): Promise<void> {
  // The page shows it.
  await getBiometricPreference()
  FirebaseTagEvents.logScreenView(102, '/orvPay_configuracion', 'Orvel Pay - Configuracion')
  replaceRoute('/configuration')
}
