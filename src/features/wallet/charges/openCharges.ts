import {closeService, isEntrance, isOpen, openRoute, replaceRoute, returnToRoute} from '@/design/navigation'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {preferences} from '@/platform/preferences'
import {openWithContacts} from '../contacts/openContacts'
import {returnToWalletHome} from '../WalletStore'
import {walletMessages} from './messages/MessagesStore'

const kOnboardingDonePayAndCharge = 'kOnboardingDonePayAndCharge'
const kOnboardingDoneQrCharge = 'kOnboardingDoneQrCharge'

const isDone = async (key: string) => (await preferences.read(key)) === 'true'

/** Opens payments and charges between contacts, with an introduction on first use. */
export async function openPayAndCharge(): Promise<void> {
  if (await isDone(kOnboardingDonePayAndCharge)) return openRoute('/orvelpay/cobros')
  await preferences.write(kOnboardingDonePayAndCharge, 'true')
  return openRoute('/orvelpay/cobros/bienvenida')
}

/** Opens the contacts whom the user can pay. */
export async function openWalletPayFlow(): Promise<void> {
  firebaseGenericTag('billetera_pagarycobrar_pagar')
  await openWithContacts(() => openRoute('/orvelpay/pagar'))
}

/** Opens the QR charge, with an introduction on first use. */
export async function checkQrChargeOnboarding(): Promise<void> {
  if (await isDone(kOnboardingDoneQrCharge)) return openRoute('/orvelpay/cobro-qr')
  await preferences.write(kOnboardingDoneQrCharge, 'true')
  AmplitudService.logEvent('seleccionSiguienteOnboardingCobroQR', {nombre_cta: 'Siguiente'})
  return openRoute('/orvelpay/cobro-qr/bienvenida')
}

/**
 * Returns to the list of payments and charges, and loads it again. If a link has opened this page, returns to what the
 * user was doing before.
 */
export function backToPayAndCharge(): void {
  if (isEntrance()) return closeService()
  if (!isOpen('/orvelpay/cobros')) return replaceRoute('/orvelpay/cobros')
  returnToRoute('/orvelpay/cobros')
  void walletMessages().load()
}

/** Opens the list of payments and charges after a new one. */
export function returnToPayAndCharge(): void {
  returnToWalletHome()
  openRoute('/orvelpay/cobros')
}
