import {openRoute} from '../../../design/navigation'
import {AmplitudService, firebaseGenericTag} from '../../../platform/analytics'
import {preferences} from '../../../platform/preferences'
import {openWithContacts} from '../contacts/openContacts'
import {returnToWalletHome} from '../WalletStore'

/** Whether something is to be shown that is shown once; from now on it no longer is. */
async function isFirstTime(key: string): Promise<boolean> {
  if ((await preferences.read(key).catch(() => null)) === 'true') return false
  await preferences.write(key, 'true')
  return true
}

/** Money between people who have a wallet; the first time with a word on what that is. */
export async function openPayAndCharge(): Promise<void> {
  openRoute((await isFirstTime('kOnboardingDonePayAndCharge')) ? '/orvelpay/cobros/bienvenida' : '/orvelpay/cobros')
}

/** Whom the person wants to pay. */
export async function openWalletPayFlow(): Promise<void> {
  firebaseGenericTag('billetera_pagarycobrar_pagar')
  await openWithContacts(() => openRoute('/orvelpay/pagar'))
}

/** A code with which anybody who has a wallet can pay the person. */
export async function checkQrChargeOnboarding(): Promise<void> {
  if (!(await isFirstTime('kOnboardingDoneQrCharge'))) return openRoute('/orvelpay/cobro-qr')
  void AmplitudService.logEvent('seleccionSiguienteOnboardingCobroQR', {nombre_cta: 'Siguiente'})
  return openRoute('/orvelpay/cobro-qr/bienvenida')
}

/** From the end of a payment or a charge to the list in which it now stands. */
export function returnToPayAndCharge(): void {
  returnToWalletHome()
  openRoute('/orvelpay/cobros')
}
